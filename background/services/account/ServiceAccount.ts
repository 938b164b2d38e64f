import { backgroundClass } from '../../api/backgroundClass'
import { ServiceAccountExport } from './export/ServiceAccountExport'

/** All operations on wallets and accounts. Each concern's class adds its own to those of the one before. */
@backgroundClass()
export class ServiceAccount extends ServiceAccountExport {}
