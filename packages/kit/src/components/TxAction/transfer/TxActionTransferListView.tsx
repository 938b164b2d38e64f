import { useIntl } from 'react-intl'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { Currency } from '../../Currency/Currency'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { NamesakeContract } from '../../Token/NamesakeContract'
import { useIsNamesake } from '../../Token/useIsNamesake'
import { TxActionCommonListView } from '../common/TxActionCommonListView'
import type { TxActionViewProps } from '../TxActionViewProps'
import { useTxActionRowProps } from '../useTxActionRowProps'
import { describeTransfer } from './describeTransfer'

export function TxActionTransferListView(props: TxActionViewProps) {
  const intl = useIntl()
  const isUTXO = useVaultSettings(props.decodedTx)?.isUtxo
  const coinSymbol = useNetwork(props.decodedTx)?.symbol
  const row = useTxActionRowProps(props)
  const { title, avatar, description, change, counterChange, fiatValue } = describeTransfer({
    ...props,
    coinSymbol,
    isUTXO,
    intl,
  })
  const token = avatar.tokens?.[0] ?? {}
  const isNamesake = useIsNamesake(token)
  const renderSecondChange = () => {
    const look = { size: '$bodyMd', color: '$textSubdued', hideValue: props.hideValue } as const
    if (counterChange) return <NumberSizeableTextWrapper {...look}>{counterChange}</NumberSizeableTextWrapper>
    if (isNamesake) return <NamesakeContract token={token} />
    return (
      fiatValue && (
        <Currency {...look} sourceCurrency={row.currency}>
          {fiatValue}
        </Currency>
      )
    )
  }
  return (
    <TxActionCommonListView
      {...row}
      title={title}
      avatar={avatar}
      description={description}
      change={change}
      changeDescription={renderSecondChange()}
      {...props.componentProps}
    />
  )
}
