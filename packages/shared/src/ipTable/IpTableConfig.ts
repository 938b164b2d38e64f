type IpTableEndpoint = {
  ip: string
  /** Who hosts the address. */
  provider: string
  /** "GLOBAL" or the code of a region. */
  region: string
  weight: number
}

/** Addresses of our servers by root domain, the last two labels of a host name. */
export type IpTableConfig = {
  version: number
  ttl_sec: number
  /** ISO 8601. */
  generated_at: string
  /** Over all other fields, as an Ethereum personal message: 65 bytes in hex. */
  signature?: string
  domains: Record<string, { endpoints: IpTableEndpoint[] }>
}

/** The stored table and how it is used. */
export type IpTableState = {
  config: IpTableConfig
  runtime?: {
    /** False turns the table off. */
    enabled?: boolean
    /** Root domain to the address in use, or to "" where the domain itself was found best. */
    selections?: Record<string, string>
  }
}
