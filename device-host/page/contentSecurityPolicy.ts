/** With a public relay, somebody tells whether the sites there are those that they say they are. */
const siteVerifier = import.meta.env.VITE_WALLET_CONNECT_RELAY_URL ? 'https://verify.walletconnect.org' : ''

/**
 * Scripts come from the host alone. The page talks to its host, which relays the rest, and to web sockets, without TLS
 * to the user's own transfer server; the style layer writes its rules into the page.
 */
export const contentSecurityPolicy = [
  "default-src 'self'",
  // And the line in `index.html` that sets the launch screen's theme.
  "script-src 'self' 'sha256-mRySKDh1gbO4sE1cFtfBQ+PR4aYmqRg7Bqovci8eB8I='",
  "worker-src 'self' blob:",
  "style-src 'self' 'unsafe-inline'",
  "img-src 'self' blob: data:",
  "font-src 'self' data:",
  // Pictures from elsewhere come through the host, under names of this machine.
  `connect-src 'self' blob: data: http://*.localhost:* ws: wss: ${siteVerifier}`,
  // Sites, and those of this machine to try things out.
  "frame-src 'self' https: http://127.0.0.1:*",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
  "frame-ancestors 'none'",
].join('; ')

/** Of the worker that draws strangers' pictures: WebAssembly, which the page hands it, and no network. */
export const drawingWorkerPolicy = "default-src 'none'; script-src 'wasm-unsafe-eval'"
