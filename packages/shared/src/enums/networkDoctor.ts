/** The steps of a diagnosis, in their order. */
export enum EDiagnosticPhase {
  INITIALIZING = 'INITIALIZING',
  BASIC_NETWORK_INFO = 'BASIC_NETWORK_INFO',
  DNS_RESOLUTION = 'DNS_RESOLUTION',
  TCP_TLS_TESTS = 'TCP_TLS_TESTS',
  PING_TESTS = 'PING_TESTS',
  HTTP_TESTS = 'HTTP_TESTS',
  NETWORK_LOGS = 'NETWORK_LOGS',
  GENERATING_REPORT = 'GENERATING_REPORT',
  COMPLETED = 'COMPLETED',
}

export enum ENetworkConnectivityLevel {
  COMPLETELY_DOWN = 'COMPLETELY_DOWN',
  /** Only sites of the user's own country answer. */
  INTERNATIONAL_RESTRICTED = 'INTERNATIONAL_RESTRICTED',
  /** Others answer, but the way to our servers is cut. */
  KELVRA_BLOCKED = 'KELVRA_BLOCKED',
  /** Our servers can be reached and don't do what they should. */
  KELVRA_SERVICE_ERROR = 'KELVRA_SERVICE_ERROR',
  HEALTHY = 'HEALTHY',
}

export enum EKelvraFailureReason {
  DNS_RESOLUTION_FAILED = 'DNS_RESOLUTION_FAILED',
  TCP_HANDSHAKE_FAILED = 'TCP_HANDSHAKE_FAILED',
  TLS_HANDSHAKE_FAILED = 'TLS_HANDSHAKE_FAILED',
  HTTP_REQUEST_FAILED = 'HTTP_REQUEST_FAILED',
  NONE = 'NONE',
}
