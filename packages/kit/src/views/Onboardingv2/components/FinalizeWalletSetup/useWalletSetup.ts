/*
 * Keeps one attempt in two forms: its promise in a ref, for whoever awaits the wallet, and its
 * failure in state, so that the page renders again. A retry through start replaces both.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import type { NewWallet } from '@kit/states/jotai/contexts/accountSelector/actions/withFinalizeWalletSetupStep'
import { pageSecrets, type FinalizeWalletSetupParams } from '@shared/routes'

/** Makes the wallet of the phrase that the page was given: once at its start, and again after a failure. */
export function useWalletSetup(params: FinalizeWalletSetupParams) {
  const actions = useAccountSelectorActions()
  const [error, setError] = useState<unknown>()
  const setup = useRef<Promise<NewWallet>>(undefined)

  const start = async () => {
    const mnemonic = params && 'mnemonicHandle' in params && pageSecrets.read(params.mnemonicHandle)
    if (!mnemonic) return
    const { isWalletBackedUp } = params
    setError(undefined)
    setup.current = withPromptPasswordVerify({
      run: () => actions.current.createHDWallet({ mnemonic, isWalletBackedUp }),
    })
    // The catch settles only what start awaits. The promise in the ref still rejects, so a caller
    // of getWallet has to handle the failure too.
    await setup.current.catch(setError)
  }
  const startOnce = useEffectEvent(start)
  useEffect(() => void startOnce(), [])
  return { error, start, getWallet: () => setup.current }
}
