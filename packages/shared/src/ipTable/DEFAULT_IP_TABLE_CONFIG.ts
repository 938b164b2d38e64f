import defaultIpTable from './defaultIpTable.json'
import type { IpTableConfig } from './IpTableConfig'

/**
 * The table until a newer one is fetched. Its addresses are of the ranges kept for documentation: a deployment lists
 * its own and signs them with `scripts/signIpTable.mjs`.
 */
export const DEFAULT_IP_TABLE_CONFIG: IpTableConfig = defaultIpTable
