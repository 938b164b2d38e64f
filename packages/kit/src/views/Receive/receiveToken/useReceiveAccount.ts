import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useAddressType } from '@kit/components/AddressTypeSelector/useAddressType'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { ReceiveTokenParams } from '@shared/routes'
import type { DerivedAccount } from '@shared/types/derivedAccount'

/** Whose address the page shows, and of which type. Where each payment gets a new address, it is the next unused one. */
export function useReceiveAccount({
  networkId,
  account: givenAccount,
  deriveType: givenType,
  deriveInfo: givenInfo,
  onDeriveTypeChange,
}: ReceiveTokenParams) {
  const [chosen, setChosen] = useState<Partial<DerivedAccount>>({
    account: givenAccount,
    deriveType: givenType,
    deriveInfo: givenInfo,
  })
  const account = chosen.account ?? givenAccount
  const { id: accountId } = account
  const known = useAddressType({ networkId, account })
  // Nobody chooses the type of an account that stands alone: its address tells it.
  const [type, otherwise] = account.indexedAccountId ? [chosen, known] : [known, chosen]
  const deriveType = type.deriveType ?? otherwise.deriveType
  const deriveInfo = type.deriveInfo ?? otherwise.deriveInfo

  const [{ enableBTCFreshAddress }] = useSettingsPersistAtom()
  const isFresh = accountHelpers.isEnabledBtcFreshAddress({ accountId, networkId, enableBTCFreshAddress })
  const { result: current } = usePromiseResult(async () => {
    if (!isFresh || !deriveType) return undefined
    const { serviceAccount, serviceFreshAddress } = backgroundApiProxy
    // Without an answer, the last known one still receives.
    await serviceFreshAddress.syncBTCFreshAddress({ networkId, accountId, deriveType }).catch(() => undefined)
    return serviceAccount.getAccount({ accountId, networkId })
  }, [isFresh, networkId, accountId, deriveType])

  return {
    account: isFresh && current?.id === accountId ? current : account,
    deriveType,
    deriveInfo,
    isFresh,
    choose: (choice: DerivedAccount) => {
      if (!choice.account) return
      setChosen(choice)
      onDeriveTypeChange?.(choice.deriveType)
    },
  }
}
