import { Interface } from 'ethers'
import type { TransactionDescription } from 'ethers'
import { parseCall } from '../../base/contracts/parseCall'
import { ABI } from './ABI'
import type { EvmNativeTx } from './parseToNativeTx'

type Call = Pick<EvmNativeTx, 'data' | 'value'>

const erc20 = new Interface(ABI.ERC20)
const erc721 = new Interface(ABI.ERC721)
const erc1155 = new Interface(ABI.ERC1155)
const batchTransfer = new Interface(ABI.BATCH_TRANSFER)
const allowances = new Interface(ABI.ALLOWANCES)
const multicall = new Interface(ABI.MULTICALL)

function parse(contract: Interface, { data = '', value }: Call): TransactionDescription | null {
  try {
    const call = parseCall(contract, { data, value })
    // Some faults only show when an argument is read.
    call?.args.toArray(true)
    return call
  } catch {
    // The function is known, its arguments aren't what it takes.
    return null
  }
}

/** The items of a `bytes[]`, by the Contract ABI Specification. The library would copy all that follows for each. */
function readList(words: string, argument: number): string[] {
  const readNumber = (at: number) => Number(`0x${words.slice(2 * at, 2 * at + 64)}`)
  const start = readNumber(32 * argument) + 32
  const length = Math.min(readNumber(start - 32), words.length / 64)
  return Array.from({ length }, (_, index) => {
    const item = start + readNumber(start + 32 * index) + 32
    return `0x${words.slice(2 * item, 2 * (item + readNumber(item - 32)))}`
  })
}

/**
 * Reads calls of standard contracts; null is none of them. Standards share functions, so that one call may parse as
 * several: the order in which callers ask decides.
 */
export class EVMContractDecoder {
  /** Also with arguments that can't be read: older contracts take them all the same. */
  isStandardCall({ data = '' }: Pick<Call, 'data'>): boolean {
    return [erc20, erc721, erc1155].some((contract) => contract.getFunction(data.slice(0, 10)) !== null)
  }

  parseERC20(tx: Call): TransactionDescription | null {
    return parse(erc20, tx)
  }

  parseERC721(tx: Call): TransactionDescription | null {
    return parse(erc721, tx)
  }

  parseERC1155(tx: Call): TransactionDescription | null {
    return parse(erc1155, tx)
  }

  parseBatchTransfer(tx: Call): TransactionDescription | null {
    return parse(batchTransfer, tx)
  }

  parseAllowance(tx: Call): TransactionDescription | null {
    return parse(allowances, tx)
  }

  /** The data of each call that this one carries. Several may lie in the same place. */
  listCarriedCalls({ data = '' }: Pick<Call, 'data'>): string[] {
    const { inputs } = multicall.getFunction(data.slice(0, 10)) ?? {}
    return inputs ? readList(data.slice(10), inputs.length - 1) : []
  }
}
