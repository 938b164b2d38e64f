import { IInjectedProviderNames } from '@bridge/IInjectedProviderNames'
import { connectWallet } from './connectWallet'
import { joinWebView } from './joinWebView'
import { offers } from './offers'

const isOutermost = window.parent === window.top
if (window.parent !== window) joinWebView({ isOutermost })

/** Not in frames within the site, nor in sandboxed pages: nobody could tell whose they are. */
const isOpenedByWallet = window.parent !== window && isOutermost && window.origin !== 'null'

if (isOpenedByWallet) {
  const wallet = connectWallet()
  for (const offer of offers) offer(wallet)
  // The wallet learns that this page is there, and tells it accounts and chain.
  const params = [{ time: Date.now() }]
  wallet.tell(IInjectedProviderNames.$private, { method: 'wallet_getConnectWalletInfo', params })
}
