/**
 * Maps file extensions, with their dot and in lower case, to content types; callers choose the
 * fallback for others.
 */
export const contentTypes: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
}

/**
 * Matches anywhere but for `text/`, so `application/manifest+json` counts and `image/png` doesn't.
 */
export const isCompressible = (contentType: string): boolean => /^text\/|json|svg|wasm/.test(contentType)
