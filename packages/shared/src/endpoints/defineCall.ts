import type { EServiceEndpointEnum } from './EServiceEndpointEnum'

type ServerPath = `/${EServiceEndpointEnum}/v${number}/${string}`

type Options = {
  /** Its lists are for choosing from: a row that can't be read is left out, and costs the others nothing. */
  mayLackRows?: boolean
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
