import type { ApiEndpoint } from '@shared/endpoints/endpoints'

type ApiEndpoints = readonly ApiEndpoint[]

const localHosts = ['localhost', '127.0.0.1', '[::1]']

/** Undefined for what isn't the origin of a server that logins may be sent to. */
export function readOrigin(text: string): string | undefined {
  const url = URL.canParse(text.trim()) ? new URL(text.trim()) : undefined
  const isSafe =
    url?.protocol === 'https:' || (url?.protocol === 'http:' && localHosts.includes(url.hostname))
  const isOrigin = url && url.href === `${url.origin}/`
  return isSafe && isOrigin ? url.origin : undefined
}

/** Of one module, only one server can be used. */
const switchOthersOff = (endpoints: ApiEndpoints, used: ApiEndpoint): ApiEndpoints =>
  used.enabled
    ? endpoints.map((endpoint) =>
        endpoint.serviceModule === used.serviceModule && endpoint.id !== used.id
          ? { ...endpoint, enabled: false }
          : endpoint,
      )
    : endpoints

/** A new one goes to the end. */
export function putEndpoint(endpoints: ApiEndpoints = [], endpoint: ApiEndpoint): ApiEndpoints {
  const at = endpoints.findIndex(({ id }) => id === endpoint.id)
  const all = at < 0 ? [...endpoints, endpoint] : endpoints.with(at, endpoint)
  return switchOthersOff(all, endpoint)
}
