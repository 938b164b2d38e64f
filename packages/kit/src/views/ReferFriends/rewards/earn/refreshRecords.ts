import { Toast } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

type Run = () => Promise<unknown>

/** Reads what the user sees anew, and says what came of it: a part may fail while another is read. */
export async function refreshRecords({
  available,
  total,
  isQuiet = false,
}: {
  available: Run
  total: Run
  /** The page has nothing else to show, and says it in the list's place. */
  isQuiet?: boolean
}): Promise<void> {
  const { formatMessage } = appLocale.intl
  const names = [ETranslations.earn_referral_undistributed, ETranslations.referral_referred_total]
  const outcomes = await Promise.allSettled([available(), total()])
  if (isQuiet) return
  const failures = outcomes.flatMap((outcome, place) =>
    outcome.status === 'rejected' ? [{ id: names[place], reason: outcome.reason }] : [],
  )
  const [failure] = failures
  if (!failure) {
    Toast.success({ title: formatMessage({ id: ETranslations.global_success }) })
    return
  }
  const lists = failures.map(({ id }) => formatMessage({ id })).join(', ')
  Toast.error({
    title: formatMessage({ id: ETranslations.referral_refresh_failed }, { lists }),
    message: getErrorText(failure.reason),
  })
}
