// Loaded by npm while it installs packages. Asked to end, it goes on for a minute and deletes what the next start installs.
const parent = process.ppid
setInterval(() => process.ppid !== parent && process.kill(process.pid, 'SIGKILL'), 100).unref()
