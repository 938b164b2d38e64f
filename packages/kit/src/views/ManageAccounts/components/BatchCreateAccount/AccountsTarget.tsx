/*
 * Lays out the network input and the address type input in one row. Both are controlled: their
 * values come from the caller, and changes go back through the two callbacks.
 */
import { useIntl } from 'react-intl'
import { XStack } from '@components/index'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { DeriveTypeSelectorFormInput } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormInput'
import { ETranslations } from '@shared/locale/ETranslations'
import { DeriveTypeTrigger } from './DeriveTypeTrigger'

type AccountsTargetProps = {
  /** To choose from. */
  networkIds?: string[]
  /**
   * Feeds both inputs, since the types on offer depend on the network.
   */
  networkId: string
  onNetworkChange: (networkId: string) => void
  /**
   * Undefined as long as the caller knows no type for this network.
   */
  deriveType?: string
  /**
   * The type comes without its network, so the caller has to remember which one it was chosen for.
   */
  onDeriveTypeChange: (deriveType: string) => void
}

/** The network of the previewed accounts and, where there are several, the type of their addresses. */
export function AccountsTarget({
  networkIds,
  networkId,
  onNetworkChange,
  deriveType,
  onDeriveTypeChange,
}: AccountsTargetProps) {
  const { formatMessage } = useIntl()
  return (
    <XStack gap="$2">
      <ChainSelectorInput
        flex={1}
        minWidth={0}
        title={formatMessage({ id: ETranslations.global_networks })}
        networkIds={networkIds}
        value={networkId}
        onChange={onNetworkChange}
      />
      <DeriveTypeSelectorFormInput
        networkId={networkId}
        hideIfItemsLTEOne
        value={deriveType}
        onChange={onDeriveTypeChange}
        placement="bottom-end"
        renderTrigger={({ label, onPress }) => <DeriveTypeTrigger label={label} onPress={onPress} />}
      />
    </XStack>
  )
}
