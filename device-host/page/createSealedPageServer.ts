import type { ServerResponse } from 'node:http'
import { sealedPagePath } from '@platform/ports/hostProtocol'
import { HttpError } from '../HttpError'
import { createPageFiles } from './createPageFiles'

const contentSecurityPolicy = [
  // Its origin is nobody's, however it is opened.
  'sandbox allow-scripts',
  "default-src 'none'",
  // A page without an origin could load none from here.
  "script-src 'unsafe-inline'",
  "base-uri 'none'",
  "frame-ancestors 'self'",
].join('; ')

/** For code of the wallet that works apart from its page: what it is given can't leave it but by messages. */
export const createSealedPageServer = ({ pageDir }: { pageDir: string }) => {
  const files = createPageFiles({ pageDir })
  return {
    has: (path: string) => path.startsWith(`${sealedPagePath}/`) && path.endsWith('.js'),
    serve: async ({ path, response }: { path: string; response: ServerResponse }): Promise<void> => {
      const script = await files.read(path.slice(sealedPagePath.length))
      if (!script) throw new HttpError({ status: 404, message: 'Not found' })
      const text = new TextDecoder().decode(script).replaceAll('</script', '<\\/script')
      response
        .writeHead(200, {
          'content-type': 'text/html; charset=utf-8',
          'content-security-policy': contentSecurityPolicy,
        })
        .end(`<!doctype html><title>Kelvra</title><body><script>${text}</script>`)
    },
  }
}
