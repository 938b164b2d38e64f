/** These speak of one connection, not of the message; the relay's own connection sets its own. */
const ofTheConnection = new Set([
  'connection',
  'content-length',
  'expect',
  'keep-alive',
  'proxy-connection',
  'te',
  'trailer',
  'transfer-encoding',
  'upgrade',
])

export const forwardedHeaders = ({ headers }: { headers: Record<string, string> }): Record<string, string> =>
  Object.fromEntries(
    Object.entries(headers)
      .map(([name, value]) => [name.toLowerCase(), value])
      .filter(([name]) => !ofTheConnection.has(name)),
  )
