import { shortenAddress, readCfxAddress, writeCfxAddress } from '@chains/cfx/addresses/cfxAddress'
import { readQuantity } from '@chains/base/numbers/readQuantity'
import { readEncodedTx } from '@chains/cfx/transactions/encodedTx'
import type { CfxEncodedTx } from '@chains/cfx/transactions/encodedTx'
import { readOrRefuse } from '../readOrRefuse'

/** In drip: the network takes none for less. Sites' libraries put something there when they know no price. */
const lowestGasPrice = 10n ** 9n

const quantities = ['value', 'gas', 'gasLimit', 'storageLimit'] as const

/** What a site wants to have sent, as the confirmation takes it. The wallet chooses what is left out. */
export const readSiteTransaction = ({
  transaction,
  from,
  chainId,
}: {
  transaction: unknown
  /** The connected account. */
  from: string
  /** Of the network on which it is connected. */
  chainId: string
}): CfxEncodedTx =>
  readOrRefuse(() => {
    const { gasPrice, nonce, ...fields } = readEncodedTx(transaction)
    if (fields.from && shortenAddress(fields.from) !== from) {
      throw new Error('The site is connected to another account')
    }
    if (fields.chainId !== undefined && fields.chainId !== Number(chainId)) {
      throw new Error('The transaction is for another chain than the one in use')
    }
    for (const name of quantities) if (fields[name]) readQuantity({ name, value: fields[name] })
    return {
      ...fields,
      from,
      ...(fields.to && { to: readRecipient({ text: fields.to, chainId }) }),
      ...(gasPrice && BigInt(gasPrice) >= lowestGasPrice && { gasPrice }),
      ...(nonce && { nonce }),
    }
  })

function readRecipient({ text, chainId }: { text: string; chainId: string }): string {
  const found = readCfxAddress({ text, chainId })
  if ('problem' in found) throw new Error('The recipient is no address of this network')
  return writeCfxAddress({ ...found, chainId })
}
