#pragma once
#include <string>

// What the parts of the host ask of each other in a frame. Above the host only tests include this.
namespace host::frame {

constexpr double Seconds = 1.0 / 60;

void StartClocks(bool followsSystemDate);  // both at 0, without timers
void RunTimers();                          // moves both clocks on by one frame and runs what is due on the way
double GameSeconds();                      // how far the game clock went in this frame
void StopTimers();                         // delayed calls too

void ReadWindow();  // pointer, keys and the window itself
void StopWindow();
void ServeSocket();  // delivers what has come
void StopSocket();
void ServeHttp();
void StopHttp();  // requests on their way are not answered

void OpenSound();  // without a device clips play in time and nobody hears them
void CloseSound();

void OpenLog(const std::string& folder);  // messages written before are not lost
void CloseLog();

// Where design tables, templates and pictures lie, and where log and storage go; empty ones are the usual places.
void SetFolders(const std::string& data, const std::string& home);
const std::string& DataFolder();
void ReadSettings();

void OpenStorage(const std::string& folder);
void SaveStorage();  // when something changed
void CloseStorage();

void OpenPassword(bool secretService);  // false: the password is kept for this run only
void ClosePassword();

}  // namespace host::frame
