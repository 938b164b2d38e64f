/*
 * Handles the button that adds an account, in one of two ways. Wallets of single accounts lead out
 * of the modal to an onboarding page that fits their kind. Other wallets get a new indexed account
 * at the lowest free index, followed by its addresses on the default networks, and if those fail
 * the account is removed again. Both ways share one guard against a second press and one loading
 * state.
 */
import { useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { announce } from '@components/index'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { closeModalPages } from '@kit/utils/closeModalPages'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import { EOnboardingPagesV2, EOnboardingV2ImportPhraseOrPrivateKeyTab } from '@shared/routes'
import type { RefilledWallet } from '@shared/types/refilledRecords'

type Wallet = { wallet: RefilledWallet }

/** The lowest number that is free, so that an account that was removed can be had back. */
async function getNextIndex({ wallet }: Wallet): Promise<number> {
  const { indexedAccounts } = await backgroundApiProxy.serviceAccount.getAllIndexedAccounts()
  // Indexes count within one wallet, so those of other wallets are left out. Otherwise a new
  // wallet would skip numbers that are used elsewhere.
  const used = new Set(
    indexedAccounts.filter(({ walletId }) => walletId === wallet.id).map(({ index }) => index),
  )
  // Counting starts at 0 and stops at the first gap: with 0, 1 and 3 in use the result is 2, and
  // with none in use it is 0.
  let next = 0
  while (used.has(next)) next += 1
  return next
}

/** An account that stands by itself comes from outside. */
async function openImportPage({ wallet }: Wallet): Promise<void> {
  // The modal has to be gone before the onboarding page opens, so this is awaited.
  await closeModalPages()
  if (accountHelpers.isWatchingWallet({ walletId: wallet.id })) {
    openOnboardingPage({ screen: EOnboardingPagesV2.ImportWatchedAccount, params: undefined })
    return
  }
  if (accountHelpers.isExternalWallet({ walletId: wallet.id })) {
    openOnboardingPage({ screen: EOnboardingPagesV2.ConnectExternalWallet, params: { impl: IMPL_EVM } })
    return
  }
  // Whatever is neither a watching nor an external wallet ends here, on the private key tab.
  openOnboardingPage({
    screen: EOnboardingPagesV2.ImportPhraseOrPrivateKey,
    params: { defaultTab: EOnboardingV2ImportPhraseOrPrivateKeyTab.PrivateKey },
  })
}

/** Adds an account to the wallet whose accounts are shown. */
export function useAddAccount({
  isOthersUniversal,
  focusedWalletInfo,
}: {
  isOthersUniversal: boolean
  focusedWalletInfo: Wallet
}): { handleAddAccount: () => Promise<void>; isLoading: boolean } {
  const actions = useAccountSelectorActions()
  const [isLoading, setIsLoading] = useState(false)
  // A ref changes at once, while isLoading is seen only after the next render. Two quick presses
  // could both pass a check of the state.
  const isRunning = useRef(false)
  const { wallet } = focusedWalletInfo

  const addIndexedAccount = async () => {
    const { serviceAccount, servicePassword } = backgroundApiProxy
    const walletId = wallet.id
    // Before anything is stored, so that nothing is left of what the user cancels.
    await servicePassword.promptPasswordVerifyByWallet({ walletId, reason: EReasonForNeedPassword.Default })
    // Read after the password prompt, so accounts that were added or removed while it stood open
    // are taken into account.
    const indexes = [await getNextIndex({ wallet })]
    const [indexedAccount] = await serviceAccount.addIndexedAccount({ walletId, indexes, skipIfExists: true })
    try {
      // The index alone gives the user nothing to receive with, so the default addresses belong to
      // the same step.
      await actions.current.addDefaultNetworkAccounts({ wallet, indexedAccount })
    } catch (error) {
      // Refused on the device, or by another hidden wallet: it would stay without an address.
      await serviceAccount.removeAccount({ indexedAccount })
      // Thrown again so that the failure still reaches tryWithToast in handleAddAccount. Without
      // this a removed account would be announced as added.
      throw error
    }
    announce(indexedAccount.name)
  }
  const handleAddAccount = async () => {
    if (isRunning.current) return
    isRunning.current = true
    setIsLoading(true)
    // The flags are reset after this without a finally, so errors from either way have to be dealt
    // with inside tryWithToast.
    await tryWithToast(() =>
      isOthersUniversal ? openImportPage({ wallet }) : withPromptPasswordVerify({ run: addIndexedAccount }),
    )
    isRunning.current = false
    setIsLoading(false)
  }
  return { handleAddAccount, isLoading }
}
