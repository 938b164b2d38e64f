import { startDrive } from './drive/startDrive'
import { startEarn } from './earn/startEarn'
import { startFiat } from './fiat/startFiat'
import { startHardware } from './hardware/startHardware'
import { startMarket } from './market/startMarket'
import { startMembers } from './members/startMembers'
import { startNotification } from './notification/startNotification'
import { startPerps } from './perps/startPerps'
import { startReferral } from './referral/startReferral'
import { startRelay } from './relay/startRelay'
import type { StartService } from './Service'
import { startSwap } from './swap/startSwap'
import { startTransfer } from './transfer/startTransfer'
import { startWallet } from './wallet/startWallet'
import { startWalletConnect } from './walletConnect/startWalletConnect'

/** What the host stands in for: each is a folder and a row. */
export const services = {
  drive: startDrive,
  earn: startEarn,
  fiat: startFiat,
  hardware: startHardware,
  market: startMarket,
  members: startMembers,
  notification: startNotification,
  perps: startPerps,
  referral: startReferral,
  relay: startRelay,
  swap: startSwap,
  transfer: startTransfer,
  wallet: startWallet,
  walletConnect: startWalletConnect,
} satisfies Record<string, StartService>
