/*
 * Runs the same table of contract calls through the Tron and Conflux vaults and expects both to
 * agree on whether a call takes something that the swap didn't order. Each row names the sold
 * token, the called contract, the function and a number of units. From these the test builds call
 * data once, then wraps it in each chain's own transaction and address format.
 */
import { id } from 'ethers'
import { expect, it } from 'vitest'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import { writeCfxAddress } from '../../cfx/addresses/cfxAddress'
import { Vault as CfxVault } from '../../cfx/Vault'
import { createDeviceVault } from '../../testing/createDeviceVault'
import { toBase58Address } from '../../tron/addresses/tronAddress'
import { buildContract } from '../../tron/core/rawData'
import { writeEncodedTx } from '../../tron/transactions/encodedTx'
import { Vault as TronVault } from '../../tron/Vault'

const { trx, cfx } = presetNetworksMap
const device = { account: { path: 'm' }, answers: {} }
const chains = [
  {
    vault: createDeviceVault({ ...device, Vault: TronVault, network: trx }),
    write: (account: string) => toBase58Address(`41${account}`),
    buildTx: (contract: string, data: string) => {
      const call = { owner_address: `41${'1'.repeat(40)}`, contract_address: `41${contract}`, data }
      return writeEncodedTx({ contract: [buildContract('TriggerSmartContract', call)] })
    },
  },
  {
    vault: createDeviceVault({ ...device, Vault: CfxVault, network: cfx }),
    write: (account: string) => writeCfxAddress({ hex: `0x${account}`, chainId: '1029' }),
    buildTx: (contract: string, data: string) => {
      // The address goes in capitals with its type spelled out, unlike the form that `write` gives
      // to the order and the held tokens.
      const to = writeCfxAddress({ hex: `0x${contract}`, chainId: '1029' })
      return { to: to.replace(':', ':TYPE.CONTRACT:').toUpperCase(), data: `0x${data}` }
    },
  },
]

/**
 * Each is 39 eights and one letter. Conflux contract addresses begin with 8 in hex, so these suit
 * both chains.
 */
const [dollar = '', gold = '', silver = '', exchange = ''] = ['a', 'b', 'c', 'd'].map((digit) =>
  digit.padStart(40, '8'),
)

// An empty `sold` means the coin. The order sells 1 token of 2 decimals, which is 100 units:
// sending 100 is the trade itself, 900 is more than was agreed.
it.each<[what: string, sold: string, contract: string, call: string, units: number, isTheft: boolean]>([
  ['coins by an exchange', '', exchange, 'swap(uint256)', 0, false],
  ['coins for shares of them', '', gold, 'deposit()', 0, false],
  ['a token by an exchange', dollar, exchange, 'swap(uint256)', 0, false],
  ['a token that is paid', dollar, dollar, 'transfer(address,uint256)', 101, false],
  ['a token that is paid with a call', dollar, dollar, 'send(address,uint256,bytes)', 100, false],
  ['a wrapped coin', dollar, dollar, 'withdraw(uint256)', 100, false],
  ['another token', '', dollar, 'transferFrom(address,address,uint256)', 1, true],
  ['another token by a name of its own', '', silver, 'giveAll(address)', 1, true],
  ['more than is sold', dollar, dollar, 'send(address,uint256,bytes)', 900, true],
  ['leave to take more', dollar, dollar, 'approveAndCall(address,uint256,bytes)', 900, true],
  ['leave to take all', dollar, dollar, 'authorizeOperator(address)', 0, true],
  ['an NFT', '', exchange, 'safeTransferFrom(address,address,uint256)', 1, true],
  ['all NFTs', '', exchange, 'setApprovalForAll(address,bool)', 1, true],
])(
  'tells a trade from a theft on Tron and Conflux: %s',
  async (_what, sold, contract, call, units, isTheft) => {
    // The selector is followed by the same two words in every row, whatever the signature takes:
    // an address made of twos, then the units. A function with a single number, such as
    // withdraw(uint256), therefore reads the address word as its number.
    const data =
      id(call).slice(2, 10) + '2'.repeat(40).padStart(64, '0') + units.toString(16).padStart(64, '0')
    const found = chains.map(({ vault, write, buildTx }) => {
      const { networkId } = vault
      const trade = (token: string) => ({
        amount: '1',
        token: {
          networkId,
          contractAddress: token && write(token),
          symbol: '',
          name: '',
          decimals: 2,
          isNative: token === '',
          logoURI: '',
          networkLogoURI: '',
        },
        accountInfo: { accountId: '', networkId },
      })
      // Gold is bought in every row, on the network where the sale takes place.
      const swapInfo: SwapTxInfo = {
        protocol: EProtocolOfExchange.SWAP,
        sender: trade(sold),
        receiver: trade(gold),
        accountAddress: '',
        receivingAddress: '',
        swapBuildResData: { result: { info: { provider: '', providerName: '' } } },
      }
      // The account holds all three tokens, but the exchange is none of them. Lowercased, a Tron
      // address serves only for comparison, since base58 depends on case.
      const heldTokens = [dollar, gold, silver].map((token) => write(token).toLowerCase())
      return vault.takesUnordered({
        unsignedTx: { encodedTx: buildTx(contract, data), swapInfo },
        heldTokens,
      })
    })
    expect(await Promise.all(found)).toEqual([isTheft, isTheft])
  },
)
