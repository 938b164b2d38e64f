import { startHardware } from './hardware/startHardware'
import { startNotification } from './notification/startNotification'
import { startRelay } from './relay/startRelay'
import type { StartService } from './Service'
import { startWallet } from './wallet/startWallet'
import { startWalletConnect } from './walletConnect/startWalletConnect'

/** What the host stands in for: each is a folder and a row. */
export const services = {
  hardware: startHardware,
  notification: startNotification,
  relay: startRelay,
  wallet: startWallet,
  walletConnect: startWalletConnect,
} satisfies Record<string, StartService>
