/*
 * Explains in three points what the phrase is for, then leads on to it or, where the caller allows
 * it, puts the backup off. The only thing that varies in the text is the first point, which gets a
 * second sentence when the browser may delete what it stores. Nothing secret is read here: the
 * view knows no phrase and only reports which button was pressed.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useIsStorageLasting } from '@kit/hooks/useIsStorageLasting'
import { ETranslations } from '@shared/locale/ETranslations'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { Tutorials } from './Tutorials'

type PhraseReminderViewProps = {
  /**
   * May return a promise, since any result is accepted. It goes to the confirm button as it is.
   */
  onShow: () => unknown
  /** Missing where there is nothing to put off. */
  onSkip?: () => unknown
}

/** Says what a recovery phrase is worth before it is shown. */
export function PhraseReminderView({ onShow, onSkip }: PhraseReminderViewProps) {
  const intl = useIntl()
  const isLasting = useIsStorageLasting()
  // These texts are joined with a space into the description of the first point, so their order
  // here is the order in which they are read.
  const reasons = [ETranslations.onboarding_phrase_reminder_last_way_desc]
  // Compared with `false` and not just negated: a value that isn't known yet, such as undefined,
  // must not bring up a warning that might vanish a moment later.
  if (isLasting === false) reasons.push(ETranslations.wallet_backup_storage_reminder)
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header
        title={intl.formatMessage({ id: ETranslations.global_backup_recovery_phrase })}
      />
      <OnboardingLayout.Body
        footer={
          <>
            <Page.ConfirmButton onConfirm={onShow}>
              {intl.formatMessage({ id: ETranslations.onboarding_backup_now })}
            </Page.ConfirmButton>
            {onSkip && (
              <Page.CancelButton variant="tertiary" onCancel={onSkip}>
                {intl.formatMessage({ id: ETranslations.onboarding_backup_later })}
              </Page.CancelButton>
            )}
          </>
        }
      >
        <Tutorials
          mt="$3"
          list={[
            {
              iconName: 'KeyOutline',
              title: intl.formatMessage({ id: ETranslations.onboarding_phrase_reminder_last_way }),
              description: reasons.map((id) => intl.formatMessage({ id })).join(' '),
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
