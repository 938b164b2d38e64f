import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { findNamesakes } from './findNamesakes'
import { listKnownNetworks } from './listKnownNetworks'

/** A site can give a network of its own the name of a known one, and its worthless coin the symbol of a real one. */
export function NamesakeWarnings(values: CustomNetworkValues) {
  const { formatMessage } = useIntl()
  const { result: known } = usePromiseResult(listKnownNetworks, [], { initResult: getPresetNetworks() })
  const { byName, bySymbol } = findNamesakes({ ...values, known })
  return (
    <>
      {byName && (
        <Alert
          type="warning"
          title={formatMessage(
            { id: ETranslations.dapp_network_same_name },
            { name: byName.name, chainId: byName.chainId },
          )}
        />
      )}
      {bySymbol && (
        <Alert
          type="warning"
          title={formatMessage(
            { id: ETranslations.dapp_network_same_coin },
            { name: bySymbol.name, symbol: bySymbol.symbol },
          )}
        />
      )}
    </>
  )
}
