import type { NetworkEnvironment } from '@platform/ports/hostProtocol'
import type {
  EDiagnosticPhase,
  EKelvraFailureReason,
  ENetworkConnectivityLevel,
} from '@shared/enums/networkDoctor'
import type { LoggedRequest } from '@shared/request/requestLog'

export type NetworkDoctorProgress = {
  phase: EDiagnosticPhase
  phaseIndex: number
  totalPhases: number
  percentage: number
  /** What is being done, for the user. */
  message: string
}

export type NetInfoResult = {
  type: 'none' | 'unknown'
  isConnected: boolean
  /** Null where the device can't tell. */
  isInternetReachable: boolean | null
}

export type DnsResult = { hostname: string; ips: string[]; error?: string; durationMs: number }

export type TcpResult = {
  host: string
  port: number
  success: boolean
  tcpHandshakeTime?: number
  error?: string
  errorCode?: string
}

export type TcpComparison = {
  yourApi: TcpResult
  google: TcpResult
  cloudflare: TcpResult
  /** Others can be reached, and our own server can't. */
  isSelectiveBlocking: boolean
}

export type TlsErrorType =
  | 'TIMEOUT'
  | 'NETWORK_ERROR'
  | 'CERTIFICATE_ERROR'
  | 'CONNECTION_TIMEOUT'
  | 'CONNECTION_REFUSED'
  | 'CONNECTION_RESET'
  | 'UNKNOWN'

export type TlsResult = { url: string; tlsHandshakeTime: number } & (
  | { success: true; statusCode: number }
  | {
      success: false
      error: string
      errorCode: string | undefined
      errorType: TlsErrorType
      isCertificateError: boolean
    }
)

export type PingResult =
  | { target: string; success: true; timeMs: number }
  | { target: string; success: false; error: string; code: string | undefined }

export type HttpResult = {
  url: string
  /** Names the probe; our own server's health check has none. */
  label?: string
  success: boolean
  status?: number
  /** The beginning of the answer. */
  dataPreview?: string
  error?: string
  durationMs: number
}

/** What the probes of one run found. */
export type NetworkDoctorResults = {
  netInfo: NetInfoResult
  networkEnv: NetworkEnvironment
  dns: DnsResult
  tcpTests: TcpComparison
  tlsTest: TlsResult
  pingDomain: PingResult
  extraPings: PingResult[]
  cdnTrace: HttpResult
  healthCheck: HttpResult
  publicHttpProbes: HttpResult[]
  networkLogs: LoggedRequest[]
}

/** Where the way to the wallet server ends. Texts are in the user's language. */
export type KelvraFailureLayer = {
  isBlocking: boolean
  reason: EKelvraFailureReason
  layer: 'dns' | 'tcp' | 'tls' | 'http'
  summary: string
  suggestedActions: string[]
}

export type DiagnosisConclusion = {
  connectivityLevel: ENetworkConnectivityLevel
  reason: EKelvraFailureReason
  /** For whoever reads the logs. */
  assessment: string
  summary: string
  suggestedActions: string[]
  intermediateIssues: string[]
}

export type NetworkDoctorReport = {
  /** ISO 8601. */
  timestamp: string
  config: { targetDomain: string; healthCheckUrl: string }
  summary: { allCriticalChecksPassed: boolean; assessment: string; conclusion: DiagnosisConclusion }
  results: NetworkDoctorResults
  /** In milliseconds. */
  metrics: {
    totalDurationMs: number
    dnsResolutionMs: number
    tcpHandshakeMs: number | undefined
    tlsHandshakeMs: number
    httpRequestMs: number
  }
}
