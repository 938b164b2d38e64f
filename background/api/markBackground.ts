/** To be loaded before anything that may run in the background only. */
Object.assign(globalThis, { $kelvraIsInBackground: true })
