import { useEffect } from 'react'
import { useAccountOnNetwork } from '@kit/hooks/swap/useAccountOnNetwork'
import {
  useSwapAccountsAtom,
  useSwapSelectFromTokenAtom,
  useSwapSelectToTokenAtom,
} from '@kit/states/jotai/contexts/swap'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ESwapDirectionType } from '@shared/enums/swap'

/** Keeps the account on the networks of the two tokens, whatever network the rest of the app shows. */
export function useSwapFromAccountNetworkSync(): void {
  const [fromToken] = useSwapSelectFromTokenAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const [, setAccounts] = useSwapAccountsAtom()
  const from = useAccountOnNetwork(fromToken?.networkId)
  const to = useAccountOnNetwork(toToken?.networkId)

  useEffect(() => {
    const describe = ({ activeAccount, account, isKnown }: typeof from, networkId?: string) => ({
      networkId,
      address: account?.address,
      activeAccount,
      accountInfo: { ...activeAccount, ready: activeAccount.ready && isKnown, account },
    })
    const receiver = describe(to, toToken?.networkId)
    const canReceive =
      to.account &&
      toToken &&
      accountHelpers.isSharedOnNetwork({ account: to.account, networkId: toToken.networkId })
    setAccounts({
      [ESwapDirectionType.FROM]: describe(from, fromToken?.networkId),
      [ESwapDirectionType.TO]: canReceive ? receiver : { ...receiver, address: undefined },
    })
    // oxlint-disable-next-line react/exhaustive-deps -- the objects around them are new each time
  }, [
    from.account,
    from.isKnown,
    from.activeAccount,
    to.account,
    to.isKnown,
    fromToken?.networkId,
    toToken?.networkId,
    setAccounts,
  ])
}
