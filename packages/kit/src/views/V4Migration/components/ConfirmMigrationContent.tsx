/*
 * Warns before the migration starts and holds the confirm button back for a few seconds, counting
 * down on the button itself. Confirming opens the page that does the migration.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, SizableText } from '@components/index'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPages, type OnboardingPagesParamList } from '@shared/routes'

type ConfirmMigrationContentProps = { navigation: Pick<AppNavigation<OnboardingPagesParamList>, 'push'> }

/** Time to read it. */
const SECONDS = 3

export function ConfirmMigrationContent({ navigation }: ConfirmMigrationContentProps) {
  const { formatMessage } = useIntl()
  const [secondsLeft, setSecondsLeft] = useState(SECONDS)
  // Each run sets one timer for one second, and the changed state starts the next run. From 3 the
  // button reads 3s, 2s and 1s, then turns into an enabled Confirm at 0, where no more timers are
  // set. The cleanup stops the count if the dialog closes early.
  useEffect(() => {
    if (secondsLeft === 0) return undefined
    const timer = setTimeout(() => setSecondsLeft(secondsLeft - 1), 1000)
    return () => clearTimeout(timer)
  }, [secondsLeft])
  return (
    <>
      <SizableText size="$bodyLg" color="$textSubdued">
        {formatMessage({ id: ETranslations.v4_migration_backed_up_warning_desc })}
      </SizableText>
      <Dialog.Footer
        onCancelText={formatMessage({ id: ETranslations.global_review_again })}
        onConfirmText={
          secondsLeft > 0 ? `${secondsLeft}s` : formatMessage({ id: ETranslations.global_confirm })
        }
        confirmButtonProps={{ disabled: secondsLeft > 0 }}
        onConfirm={() => navigation.push(EOnboardingPages.V4MigrationProcess)}
      />
    </>
  )
}
