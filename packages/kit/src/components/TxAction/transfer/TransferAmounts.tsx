import { XStack, YStack } from '@components/index'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '../../Token/Token'
import type { TransfersBlock } from './buildTransfersBlock'

type RowProps = { transfer: DecodedTxTransferInfo; direction: EDecodedTxDirection; hideValue?: boolean }

function TransferAmount({ transfer, direction, hideValue }: RowProps) {
  const { icon, isNFT, symbol, name, amount } = transfer
  const isSent = direction === EDecodedTxDirection.OUT
  return (
    <XStack alignItems="center" gap="$3">
      <Token size="md" tokenImageUri={icon} isNFT={isNFT} symbol={symbol} />
      <NumberSizeableTextWrapper
        size="$bodyLgMedium"
        flexShrink={1}
        color={isSent ? '$text' : '$textSuccess'}
        formatter="balance"
        formatterOptions={{ tokenSymbol: symbol || name, showPlusMinusSigns: true }}
        hideValue={hideValue}
      >
        {isSent ? `-${amount}` : amount}
      </NumberSizeableTextWrapper>
    </XStack>
  )
}

/** Every amount that moves, one beneath the other. */
export const TransferAmounts = ({ blocks, hideValue }: { blocks: TransfersBlock[]; hideValue?: boolean }) => (
  <YStack gap="$2">
    {blocks.flatMap(({ target, transfersInfo, direction }) =>
      transfersInfo.map((transfer) => (
        <TransferAmount
          key={`${direction}_${target}_${transfer.tokenIdOnNetwork}`}
          transfer={transfer}
          direction={direction}
          hideValue={hideValue}
        />
      )),
    )}
  </YStack>
)
