/*
 * Explains the phrase and leads on to showing it or, for a new wallet, straight to the setup. Both
 * buttons get their handle from useRecoveryPhrase, which makes a phrase at the first request and
 * not when the page opens. The pages after this one receive the handle and never the words
 * themselves in their params.
 */
import { useEffect, useRef } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EOnboardingPagesV2,
  pageSecrets,
  type OnboardingPagesV2ParamList,
  type SecretHandle,
} from '@shared/routes'
import { OnboardingLayout } from '../components/OnboardingLayout/OnboardingLayout'
import { Tutorials } from '../components/Tutorials'
import { useKeepSecret } from '../hooks/useKeepSecret'

/** Of the wallet to back up, or else of a new one. */
function useRecoveryPhrase(given: SecretHandle | undefined): () => Promise<SecretHandle> {
  const keep = useKeepSecret()
  // Holds the promise and not its result, so a second press while the first is still running
  // shares it. Going on, coming back and pressing again also yields the same phrase, so what the
  // user wrote down stays valid.
  const made = useRef<Promise<SecretHandle>>(undefined)
  // A given handle is dropped when this page unmounts or gets another one. The pages pushed on top
  // leave this one mounted, so they can still read it.
  useEffect(() => () => given && pageSecrets.drop(given), [given])
  // A given handle wins and no phrase is created. A phrase made here goes through keep, which
  // turns it into a handle.
  return async () => given ?? (made.current ??= backgroundApiProxy.serviceAccount.createMnemonic().then(keep))
}

/** Says what a recovery phrase is worth before it is shown. */
export default function BackupWalletReminder() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.BackupWalletReminder>()
  const getPhrase = useRecoveryPhrase(params?.mnemonicHandle)

  const show = async () => {
    const mnemonicHandle = await getPhrase()
    // mnemonicHandle comes after the spread, so a handle made here replaces an undefined one,
    // while the other params travel on.
    navigation.push(EOnboardingPagesV2.ShowRecoveryPhrase, { ...params, mnemonicHandle })
  }
  // Offered only when no handle was given, since a wallet that already exists needs no setup. The
  // flag records that the new wallet still lacks a backup.
  const skip = async () => {
    const mnemonicHandle = await getPhrase()
    navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, { mnemonicHandle, isWalletBackedUp: false })
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.global_backup_recovery_phrase })}
      />
      <OnboardingLayout.Body
        footer={
          <>
            <Button variant="primary" size="large" onPress={show}>
              {intl.formatMessage({ id: ETranslations.onboarding_backup_now })}
            </Button>
            {!params?.mnemonicHandle && (
              <Button variant="tertiary" size="large" onPress={skip}>
                {intl.formatMessage({ id: ETranslations.onboarding_backup_later })}
              </Button>
            )}
          </>
        }
      >
        <Tutorials
          list={[
            {
              iconName: 'KeyOutline',
              title: intl.formatMessage({ id: ETranslations.onboarding_phrase_reminder_last_way }),
              description: intl.formatMessage({
                id: ETranslations.onboarding_phrase_reminder_last_way_desc,
              }),
            },
            {
              iconName: 'PencilOutline',
              title: intl.formatMessage({ id: ETranslations.onboarding_phrase_reminder_on_paper }),
              description: intl.formatMessage({
                id: ETranslations.onboarding_phrase_reminder_on_paper_desc,
              }),
            },
            {
              iconName: 'EyeOffOutline',
              title: intl.formatMessage({ id: ETranslations.onboarding_phrase_reminder_never_share }),
              description: intl.formatMessage({
                id: ETranslations.onboarding_phrase_reminder_never_share_desc,
              }),
            },
          ]}
        />
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
