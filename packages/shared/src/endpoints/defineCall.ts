import type { EServiceEndpointEnum } from './EServiceEndpointEnum'

type ServerPath = `/${EServiceEndpointEnum}/v${number}/${string}`

type ServerCall<Request, Reply> = {
  method: 'GET' | 'POST'
  path: ServerPath
  /** For the compiler alone. */
  types?: { request: Request; reply: Reply }
}

export type Nothing = Record<string, never>

export const get = <Request, Reply>(path: ServerPath): ServerCall<Request, Reply> => ({ method: 'GET', path })
export const post = <Request, Reply>(path: ServerPath): ServerCall<Request, Reply> => ({
  method: 'POST',
  path,
})
