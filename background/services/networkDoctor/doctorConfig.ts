/*
 * Holds the settings of a diagnosis, their defaults and the public hosts that our server is
 * compared with. Callers give only what they want to change, and `mergeConfig` fills in the rest.
 */
import type { NetworkDoctorProgress } from '@shared/types/networkDoctor'

/** In milliseconds. */
type Timeouts = { dns: number; tcp: number; tls: number; http: number; ping: number }

export type NetworkDoctorConfig = {
  timeouts: Timeouts
  extraPingTargets: readonly string[]
  /** Asked one after another. */
  extraHttpProbes: readonly { label: string; url: string }[]
  enableNetworkLogger: boolean
  maxNetworkLogs: number
  onProgress?: (progress: NetworkDoctorProgress) => unknown
}

export type NetworkDoctorOptions = Partial<Omit<NetworkDoctorConfig, 'timeouts'>> & {
  timeouts?: Partial<Timeouts>
}

/** Servers that answer wherever there is internet access. */
export const publicHosts = {
  cloudflare: '1.1.1.1',
  googleDns: '8.8.8.8',
  google: 'www.google.com',
  baidu: 'www.baidu.com',
}

export const CDN_TRACE_PATH = '/cdn-cgi/trace'

/** The probe that also answers where sites of other countries are blocked. */
export const DOMESTIC_PROBE = 'baidu_home'

/**
 * The first two ping targets and the first HTTP probe use bare addresses, so they can succeed even
 * where no name can be looked up.
 */
export const DEFAULT_CONFIG: NetworkDoctorConfig = {
  timeouts: { dns: 10_000, tcp: 10_000, tls: 10_000, http: 10_000, ping: 5000 },
  extraPingTargets: [publicHosts.cloudflare, publicHosts.googleDns, publicHosts.baidu, publicHosts.google],
  extraHttpProbes: [
    { label: 'cloudflare_trace', url: `https://${publicHosts.cloudflare}${CDN_TRACE_PATH}` },
    { label: 'google_generate_204', url: `https://${publicHosts.google}/generate_204` },
    { label: DOMESTIC_PROBE, url: `https://${publicHosts.baidu}/` },
  ],
  enableNetworkLogger: true,
  maxNetworkLogs: 1000,
}

/**
 * Timeouts are merged one by one: `{ timeouts: { ping: 1000 } }` leaves the others at 10,000.
 * Lists are replaced as a whole, so own `extraHttpProbes` drop the default ones, `DOMESTIC_PROBE`
 * included.
 */
export const mergeConfig = ({ timeouts, ...options }: NetworkDoctorOptions): NetworkDoctorConfig => ({
  ...DEFAULT_CONFIG,
  ...options,
  timeouts: { ...DEFAULT_CONFIG.timeouts, ...timeouts },
})
