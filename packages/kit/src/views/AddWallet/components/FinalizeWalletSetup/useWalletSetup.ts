/*
 * Starts the creation that fits the route's params and keeps its error for the page. A device goes
 * to `createHardwareWallet`, a phrase to an HD wallet or a TON import, each inside the password
 * prompt. Progress doesn't come back through this hook but over the event bus, where
 * `useShownStep` picks it up. A rejection ends in `fail`, which never stores null or undefined,
 * since the page reads undefined as no failure.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { toastExistingWalletSwitch } from '@kit/utils/toastExistingWalletSwitch'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { EFinalizeWalletSetupSteps } from '@shared/eventBus/EFinalizeWalletSetupSteps'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { pageSecrets, type FinalizeWalletSetupParams } from '@shared/routes'
import { useCreateHardwareWallet } from './useCreateHardwareWallet'

const { EncryptingData, GeneratingAccounts, Ready } = EFinalizeWalletSetupSteps

/** An imported account is there at once. Its steps are told afterwards, as slowly as those of a wallet. */
async function announceSteps() {
  for (const step of [EncryptingData, GeneratingAccounts, Ready]) {
    appEventBus.emit(EAppEventBusNames.FinalizeWalletSetupStep, { step })
    // A step is shown for 150 + 2000 = 2150 ms, so 2200 lets it finish before the next arrives.
    // Nothing follows `Ready`, which makes 4400 ms in all.
    if (step !== Ready) await wait(2200)
  }
}

/** Makes the wallet of a phrase or a device: once by itself, and again when the user wants to after a failure. */
export function useWalletSetup(params: FinalizeWalletSetupParams) {
  const intl = useIntl()
  const actions = useAccountSelectorActions()
  const { createHardwareWallet, hasPassphrases } = useCreateHardwareWallet()
  const [error, setError] = useState<unknown>()

  const create = async ({ isStandardOnly = false } = {}) => {
    // Nothing to make here: the page then only follows the step events.
    if ('isMadeElsewhere' in params) return
    if ('deviceData' in params) {
      const { deviceData, isFirmwareVerified } = params
      if (isFirmwareVerified === undefined) return
      const { device } = deviceData
      const created = await withPromptPasswordVerify({
        run: () => createHardwareWallet({ device, isFirmwareVerified, isStandardOnly }),
      })
      void toastExistingWalletSwitch(created)
      return
    }
    const { mnemonicHandle, mnemonicType, isWalletBackedUp, isNewPhrase } = params
    const mnemonic = pageSecrets.read(mnemonicHandle)
    if (!mnemonic) return
    // Both ways return whether the wallet or account was there before, which decides on the toast
    // below.
    const isKnown = await withPromptPasswordVerify({
      run: async () => {
        if (mnemonicType !== EMnemonicType.TON) {
          const phrase = { mnemonic, isWalletBackedUp, isNewPhrase }
          return (await actions.current.createHDWallet(phrase)).isOverrideWallet
        }
        const { isOverrideAccounts } = await actions.current.createTonImportedWallet({ mnemonic })
        // Awaited, so the toast about an existing wallet waits until `Ready` has been announced.
        await announceSteps()
        return isOverrideAccounts
      },
    })
    if (!isKnown) return
    Toast.success({
      title: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_title }),
      message: intl.formatMessage({ id: ETranslations.feedback_wallet_exists_desc }),
    })
  }
  // Some refusals come without an error, and would leave the page waiting.
  const fail = (cause: unknown) =>
    setError(cause ?? new Error(intl.formatMessage({ id: ETranslations.global_unknown_error })))

  // An effect event sees the current `create` without being a dependency, so new params or a new
  // render don't start a second creation.
  const begin = useEffectEvent(() => create().catch(fail))
  // `void` keeps the promise from being returned, as React would take it for a cleanup function.
  useEffect(() => void begin(), [])

  const retry = (options?: { isStandardOnly: boolean }) => {
    // Cleared first, so the page shows progress again during the new try. Without options `create`
    // falls back to `isStandardOnly = false`.
    setError(undefined)
    void create(options).catch(fail)
  }
  return { error, retry, hasPassphrases }
}
