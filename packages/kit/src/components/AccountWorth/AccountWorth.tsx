import { useIntl } from 'react-intl'
import { ESpotlightTour } from '@background/states/atoms'
import { Spotlight } from '@kit/components/Spotlight/Spotlight'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'
import { ETranslations } from '@shared/locale/ETranslations'
import type { Worth } from './getAccountWorth'
import { KnownWorth } from './KnownWorth'

type AccountWorthProps = {
  worth: Worth
  /** It is the first that the user sees for all networks together. */
  isExplained: boolean
}

/** The page has to have come to its place. */
const delayMs = 600

export function AccountWorth({ worth, isExplained }: AccountWorthProps) {
  const { formatMessage } = useIntl()
  const isFocused = useRouteIsFocused()
  const text = <KnownWorth size="$bodySm" numberOfLines={1} worth={worth} />
  if (!isExplained) return text
  return (
    <Spotlight
      isVisible={isFocused}
      tourName={ESpotlightTour.allNetworkAccountValue}
      message={formatMessage({ id: ETranslations.wallet_value_on_all_networks })}
      delayMs={delayMs}
    >
      {text}
    </Spotlight>
  )
}
