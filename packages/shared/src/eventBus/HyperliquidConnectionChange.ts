export type HyperliquidConnectionChange = {
  type: 'connection'
  subType: 'datastream'
  data: {
    status: 'connected' | 'disconnected'
    /** Milliseconds. */
    lastConnected: number
    /** The service that holds the connection. */
    service: string
    /** How many there are. */
    activeSubscriptions: number
  }
  metadata: { timestamp: number; source: string }
}
