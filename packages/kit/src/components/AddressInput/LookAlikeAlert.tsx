/*
 * Draws a critical alert that names the `address` a recipient resembles, with `isKnown` choosing
 * between two texts.
 */
import { useIntl } from 'react-intl'
import type { LookAlike } from '@background/services/account/profile/AddressQueryResult'
import { Alert } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

export function LookAlikeAlert({ address, isKnown }: LookAlike) {
  const id = isKnown ? ETranslations.send_address_look_alike : ETranslations.send_address_look_alike_payer
  const title = useIntl().formatMessage({ id }, { address })
  return <Alert type="critical" icon="ErrorSolid" title={title} />
}
