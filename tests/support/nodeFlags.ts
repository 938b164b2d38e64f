/** Node 26 has a `localStorage` of its own: it hides the one of the tests' page, and warns of each look at it. */
export const nodeFlags = ['--no-experimental-webstorage'].filter((flag) =>
  process.allowedNodeEnvironmentFlags.has(flag),
)
