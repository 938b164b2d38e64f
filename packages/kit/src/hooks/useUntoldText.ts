import { useIntl } from 'react-intl'
import type { ETranslations } from '@shared/locale/ETranslations'
import { useNetwork } from './useNetwork'

/** Says of which networks nobody tells all. Nothing without any, or before the first one's name is known. */
export function useUntoldText({
  textId,
  networkIds = [],
}: {
  textId: ETranslations
  networkIds?: string[]
}): string | undefined {
  const { formatMessage } = useIntl()
  const [networkId, ...others] = new Set(networkIds)
  const name = useNetwork({ networkId })?.name
  if (!name) return undefined
  return formatMessage({ id: textId }, { network: others.length > 0 ? `${name} +${others.length}` : name })
}
