/*
 * Stands between the user and a recovery phrase, both for a new wallet and for an account that
 * exists. A handle in the route params means an existing phrase; without one, a phrase is made at
 * the first press. Showing leads to the phrase page, and skipping goes straight to the wallet
 * setup, marked as not backed up. The pages pass on a handle, not the words.
 */
import { useEffect, useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { PhraseReminderView } from '@kit/components/RecoveryPhrase/PhraseReminderView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { useLogCreation } from '@kit/hooks/useLogCreation'
import { useWhenLeft } from '@kit/hooks/useWhenLeft'
import {
  EOnboardingPagesV2,
  ERootRoutes,
  pageSecrets,
  type OnboardingPagesV2ParamList,
  type SecretHandle,
} from '@shared/routes'

/** The phrase that the page was given, or else that of a new wallet. */
function useRecoveryPhrase(given: SecretHandle | undefined): () => Promise<SecretHandle> {
  const keepSecret = useKeepSecret()
  // Holds the promise and not its result, so two quick presses, or a show after a skip, get the
  // same phrase instead of two different ones.
  const made = useRef<Promise<SecretHandle>>(undefined)
  // Does its work in the cleanup alone: the given phrase is dropped when the page unmounts or gets
  // another handle. A phrase made here goes through keepSecret instead.
  useEffect(() => () => given && pageSecrets.drop(given), [given])
  // Runs at the first press, so merely opening the page makes no phrase.
  const make = async () => keepSecret(await backgroundApiProxy.serviceAccount.createMnemonic())
  return async () => given ?? (made.current ??= make())
}

export default function BackupWalletReminder() {
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.BackupWalletReminder>()
  const getPhrase = useRecoveryPhrase(params?.mnemonicHandle)

  // Decides three things: whether leaving goes to the home page, whether creation is logged, and
  // whether skipping is offered.
  const isNewWallet = !params?.mnemonicHandle
  const logCreation = useLogCreation()
  useWhenLeft(() => {
    // The phrase of an account that exists can be had again for the passcode. A new one may be half written down.
    if (!isNewWallet) navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
  })

  const show = async () => {
    const mnemonicHandle = await getPhrase()
    // The handle comes after the spread params, so that it fills the gap when they had none.
    navigation.push(EOnboardingPagesV2.ShowRecoveryPhrase, { ...params, mnemonicHandle })
    if (isNewWallet) logCreation({ unbackedUp: false })
  }
  const skip = async () => {
    const mnemonicHandle = await getPhrase()
    navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, {
      mnemonicHandle,
      isWalletBackedUp: false,
      isNewPhrase: true,
    })
    // Comes after the phrase was made and the page pushed, so a failure in either logs no
    // creation.
    logCreation({ unbackedUp: true })
  }
  return <PhraseReminderView onShow={show} onSkip={isNewWallet ? skip : undefined} />
}
