/*
 * Offers a header button that hands the link to shareText.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton, useShare } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Sends the address of a page to others. */
export function ShareButton({ link }: { link: string }) {
  const { formatMessage } = useIntl()
  const { shareText } = useShare()
  // A rejected share ends silently here, so it shows no message and leaves no unhandled rejection.
  return (
    <HeaderIconButton
      icon="ShareOutline"
      title={formatMessage({ id: ETranslations.explore_share })}
      onPress={() => void shareText(link).catch(() => undefined)}
    />
  )
}
