import { ServiceBase } from '../../api/ServiceBase'
import { getKelvraWallet, getProxyWallet } from './createPerpsWallets'

/** Who signs what goes to the perpetuals exchange. Only services may ask: the results hold keys. */
export class ServiceHyperliquidWallet extends ServiceBase {
  getKelvraWallet = this.forServices(getKelvraWallet)
  getProxyWallet = getProxyWallet
}
