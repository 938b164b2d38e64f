import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { Default } from './Default'

/** As long as that of an invoice can be. */
const maxLength = 639

/** What an invoice or a service says of itself. Empty lines would push the total out of sight. */
export function LightningDescription({ text }: { text: string }) {
  const { formatMessage } = useIntl()
  const value = text.replaceAll(/\s+/g, ' ').trim().slice(0, maxLength)
  if (!value) return null
  return <Default component={{ label: formatMessage({ id: ETranslations.global_description }), value }} />
}
