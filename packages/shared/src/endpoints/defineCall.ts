import type { EServiceEndpointEnum } from './EServiceEndpointEnum'

type ServerPath = `/${EServiceEndpointEnum}/v${number}/${string}`

type Options = {
  /**
   * What is signed, paid or proved by it would be something else without one of its rows, or a row that is missing counts
   * as gone, so that one which can't be read refuses them all. Elsewhere it is left out, and costs the others nothing.
   */
  everyRowCounts?: boolean
  /** Rows of its lists that can't be read are left out also within other rows, and the reply says so by `hasGaps`. */
  tellsGaps?: boolean
}

type ServerCall<Request, Reply> = Options & {
  method: 'GET' | 'POST'
  path: ServerPath
  /** For the compiler alone. */
  types?: { request: Request; reply: Reply }
}

export type Nothing = Record<string, never>

export const get = <Request, Reply>(path: ServerPath, options?: Options): ServerCall<Request, Reply> => ({
  ...options,
  method: 'GET',
  path,
})
export const post = <Request, Reply>(path: ServerPath, options?: Options): ServerCall<Request, Reply> => ({
  ...options,
  method: 'POST',
  path,
})
