import { XStack, YStack, type SizableTextProps } from '@components/index'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { Token } from '../../Token/Token'
import { TokenAmount } from '../../TokenAmount/TokenAmount'
import type { TransfersBlock } from './buildTransfersBlock'
import { identifyTransfer } from './identifyTransfer'

type Look = Pick<SizableTextProps, 'size'> & { networkId: string; hideValue?: boolean }
type RowProps = Look & { transfer: DecodedTxTransferInfo; direction: EDecodedTxDirection }

function TransferAmount({ transfer, direction, networkId, size = '$bodyLgMedium', hideValue }: RowProps) {
  const { icon, isNFT, amount } = transfer
  const token = identifyTransfer(transfer, networkId)
  const isSent = direction === EDecodedTxDirection.OUT
  return (
    <XStack alignItems="center" gap="$3">
      <Token
        size="md"
        tokenImageUri={icon}
        isNFT={isNFT}
        symbol={token.symbol}
        tokenAddress={token.address}
        isNative={token.isNative}
        networkId={token.networkId}
      />
      <TokenAmount
        size={size}
        color={isSent ? '$text' : '$textSuccess'}
        hideValue={hideValue}
        amount={amount}
        token={token}
        sign={isSent ? '-' : '+'}
      />
    </XStack>
  )
}

/** Every amount that moves, one beneath the other. */
export const TransferAmounts = ({ blocks, ...look }: Look & { blocks: TransfersBlock[] }) => (
  <YStack gap="$2">
    {blocks.flatMap(({ target, transfersInfo, direction }) =>
      transfersInfo.map((transfer) => (
        <TransferAmount
          key={`${direction}_${target}_${transfer.tokenIdOnNetwork}`}
          transfer={transfer}
          direction={direction}
          {...look}
        />
      )),
    )}
  </YStack>
)
