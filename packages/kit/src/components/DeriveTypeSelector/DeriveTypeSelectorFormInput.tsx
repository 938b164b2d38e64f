import { useEffectEvent, useLayoutEffect, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import {
  DeriveTypeSelectorTriggerBaseView,
  type DeriveTypeSelectorTriggerBaseViewProps,
} from './DeriveTypeSelectorTriggerBaseView'
import { toDeriveTypeItems, type DeriveTypeItem } from './toDeriveTypeItems'
import { useFittingDeriveType } from './useFittingDeriveType'

type DeriveTypeSelectorFormInputProps = Omit<
  DeriveTypeSelectorTriggerBaseViewProps,
  'items' | 'networkId'
> & {
  networkId: string
  /** All of the network's, when missing. */
  enabledItems?: AccountDeriveInfo[]
  onItemsChange?: (items: readonly DeriveTypeItem[]) => void
  hideIfItemsLTEOne?: boolean
  /** False keeps the field on the screen while another network's types load. */
  undefinedResultIfReRun?: boolean
}

/** The address type of a form. It fills in a fitting one by itself. */
export function DeriveTypeSelectorFormInput({
  networkId,
  enabledItems,
  value,
  onChange,
  onItemsChange,
  hideIfItemsLTEOne = false,
  undefinedResultIfReRun = true,
  ...view
}: DeriveTypeSelectorFormInputProps) {
  const intl = useIntl()
  const { result } = usePromiseResult(
    async () => ({
      networkId,
      items: await backgroundApiProxy.serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId, enabledItems }),
    }),
    [networkId, enabledItems],
    { undefinedResultIfReRun },
  )
  const isOfNetwork = result?.networkId === networkId
  useFittingDeriveType({ networkId, items: isOfNetwork ? result.items : undefined, value, onChange })

  const items = useMemo(() => toDeriveTypeItems(result?.items ?? [], intl), [result, intl])
  const tellItems = useEffectEvent(() => onItemsChange?.(items))
  // Before anything is drawn, so that a field without a choice doesn't flash.
  useLayoutEffect(() => tellItems(), [items])

  if (!result || (hideIfItemsLTEOne && items.length <= 1)) return null
  return (
    <DeriveTypeSelectorTriggerBaseView
      networkId={networkId}
      items={items}
      value={value}
      onChange={onChange}
      {...view}
    />
  )
}
