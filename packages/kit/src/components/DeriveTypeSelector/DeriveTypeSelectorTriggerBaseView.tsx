/*
 * Draws the list of address types as a select inside the controller that decides whether it is
 * visible. The two network props go to that controller and the rest to the select. The
 * controller's setter isn't used here, so without a list of networks the select stays visible,
 * except where the network stands for all networks.
 */
import { useIntl } from 'react-intl'
import { Select, type SelectProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DeriveTypeItem } from './toDeriveTypeItems'
import { DeriveTypeVisibleController, type DeriveTypePlace } from './DeriveTypeVisibleController'

export type DeriveTypeSelectorTriggerBaseViewProps = DeriveTypePlace &
  Pick<
    SelectProps<string>,
    'renderTrigger' | 'placement' | 'offset' | 'testID' | 'defaultTriggerInputProps'
  > & {
    items: readonly Omit<DeriveTypeItem, 'item'>[]
    value?: string
    /**
     * The result is ignored, so handlers may be async.
     */
    onChange?: (deriveType: string) => unknown
  }

export function DeriveTypeSelectorTriggerBaseView({
  networkId,
  visibleOnNetworks,
  ...select
}: DeriveTypeSelectorTriggerBaseViewProps) {
  const intl = useIntl()
  return (
    <DeriveTypeVisibleController networkId={networkId} visibleOnNetworks={visibleOnNetworks}>
      {() => (
        <Select
          title={intl.formatMessage({ id: ETranslations.global_derivation_path })}
          floatingPanelProps={{ width: '$78' }}
          {...select}
        />
      )}
    </DeriveTypeVisibleController>
  )
}
