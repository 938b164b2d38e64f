import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { findNamesake } from './findNamesake'
import { listKnownNetworks } from './listKnownNetworks'

/** A site can give a network of its own the name of a known one, and pay with its worthless coin. */
export function NamesakeWarning(values: CustomNetworkValues) {
  const { formatMessage } = useIntl()
  const { result: known } = usePromiseResult(listKnownNetworks, [], { initResult: getPresetNetworks() })
  const namesake = findNamesake({ ...values, known })
  if (!namesake) return null
  const { name, chainId } = namesake
  return (
    <Alert
      type="warning"
      title={formatMessage({ id: ETranslations.dapp_network_same_name }, { name, chainId })}
    />
  )
}
