import type { ServerResponse } from 'node:http'
import { extname, join } from 'node:path'
import { testSitePath } from '@platform/ports/hostProtocol'
import { HttpError } from '../HttpError'
import { contentTypes } from './contentTypes'
import { createPageFiles } from './createPageFiles'

const contentSecurityPolicy = [
  "default-src 'self'",
  // Wallets bring theirs along.
  "img-src 'self' data:",
  "object-src 'none'",
  "base-uri 'none'",
  "form-action 'none'",
].join('; ')

/** Browsers ask each site for it there. */
const iconPath = '/favicon.ico'

/** The site on which users try the wallet out. For the wallet it is a stranger, like all sites. */
export const createTestSiteServer = ({ pageDir }: { pageDir: string }) => {
  const files = createPageFiles({ pageDir: join(pageDir, testSitePath) })

  return {
    has: (path: string) => path === iconPath || path.startsWith(testSitePath),
    serve: async ({ path, response }: { path: string; response: ServerResponse }): Promise<void> => {
      const name = path === iconPath ? iconPath : path.slice(testSitePath.length)
      const file = name || 'index.html'
      const bytes = await files.read(file)
      if (!bytes) throw new HttpError({ status: 404, message: 'Not found' })
      response
        .writeHead(200, {
          'content-type': contentTypes[extname(file)] ?? 'application/octet-stream',
          'content-length': bytes.length,
          'cache-control': 'no-cache',
          'content-security-policy': contentSecurityPolicy,
        })
        .end(bytes)
    },
  }
}
