/** A page without an origin may not even ask whether it has these, and shared code does at its start. */
for (const [owner, name] of [
  [navigator, 'serviceWorker'],
  [window, 'localStorage'],
] as const) {
  Object.defineProperty(owner, name, { value: undefined })
}
