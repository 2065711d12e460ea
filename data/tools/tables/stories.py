"""The story scripts that exist, and the levels and heroes that play them."""

STORIES = {'LStory_Guide_LogIn', 'LStory_Guide_LogInEnd'}


def level_stories():
    """By level: the columns that name stories, such as {10101: {'Story_Enter': 'LStory_10101_Enter'}}."""
    return {}
