import type { ReactNode } from 'react'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { LNHardwareWalletAuth } from './LNHardwareWalletAuth'

type WalletContentWithAuthProps = { networkId: string; accountId: string; children: ReactNode }

/** The Lightning service shows an account to nobody but its owner, and a device would ask for that unexpectedly. */
export function WalletContentWithAuth({ children, ...account }: WalletContentWithAuthProps) {
  const isOnDevice =
    accountHelpers.isHwAccount(account) && networkHelpers.isLightningNetworkByNetworkId(account.networkId)
  return isOnDevice ? (
    <LNHardwareWalletAuth key={`${account.networkId} ${account.accountId}`} {...account}>
      {children}
    </LNHardwareWalletAuth>
  ) : (
    children
  )
}
