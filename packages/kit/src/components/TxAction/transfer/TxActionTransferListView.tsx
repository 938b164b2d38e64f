import { useIntl } from 'react-intl'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '../../Token/NamesakeContract'
import { useIsNamesake } from '../../Token/useIsNamesake'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'
import { describeTransfer } from './describeTransfer'

export function TxActionTransferListView(props: TxActionViewProps) {
  const intl = useIntl()
  const currency = useCurrencySymbol()
  const isUTXO = useVaultSettings(props.decodedTx)?.isUtxo
  const row = useTxActionRowProps(props)
  const { title, avatar, description, change, counterChange, fiatValue } = describeTransfer({
    ...props,
    isUTXO,
    intl,
  })
  const token = avatar.tokens?.[0] ?? {}
  const isNamesake = useIsNamesake(token)
  const secondChange = counterChange ?? fiatValue
  return (
    <TxActionCommonListView
      {...row}
      title={title}
      avatar={avatar}
      description={description}
      change={change}
      changeDescription={
        isNamesake && !counterChange ? (
          <NamesakeContract token={token} />
        ) : (
          secondChange && (
            <NumberSizeableTextWrapper
              size="$bodyMd"
              color="$textSubdued"
              formatter={counterChange ? undefined : 'value'}
              formatterOptions={{ currency }}
              hideValue={props.hideValue}
            >
              {secondChange}
            </NumberSizeableTextWrapper>
          )
        )
      }
      {...props.componentProps}
    />
  )
}
