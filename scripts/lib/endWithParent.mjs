// Loaded by a process that must not outlive the one that started it, however that ended. Who ends npm, for one, ends
// only the shell between it and its script.
if (process.env.npm_lifecycle_event) {
  const parent = process.ppid
  setInterval(() => process.ppid !== parent && process.kill(process.pid, 'SIGTERM'), 500).unref()
}
