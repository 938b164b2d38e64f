import { createRequire } from 'node:module'
import { AbiCoder, ZeroAddress, concat, parseUnits } from 'ethers'
import { readFields, readText } from '../../../readFields'
import { keeper, places } from './places'

type Contract = {
  /** Where it will lie. The test tells the new address of one that was changed. */
  address: string
  /** Its build, which stays in its package: those have licences of their own. */
  file: string
  /** Of the constructor's values. */
  types?: string[]
  values?: unknown[]
  /** Tells contracts apart that are the same in all else. */
  salt?: number
}

const token = ({ name, symbol, address }: { name: string; symbol: string; address: string }): Contract => ({
  address,
  file: '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json',
  types: ['string', 'string', 'uint256', 'address'],
  values: [name, symbol, parseUnits('1000000000000'), keeper],
})

const pools = ({ factory, router }: typeof places.harbour, salt: number): Contract[] => [
  {
    address: factory,
    file: '@uniswap/v2-core/build/UniswapV2Factory.json',
    types: ['address'],
    values: [keeper],
    salt,
  },
  {
    address: router,
    file: '@uniswap/v2-periphery/build/UniswapV2Router02.json',
    types: ['address', 'address'],
    values: [factory, places.wrappedCoin],
  },
]

export const deployments: Contract[] = [
  { address: places.wrappedCoin, file: '@uniswap/v2-periphery/build/WETH9.json' },
  token({ name: 'Test dollar', symbol: 'tUSD', address: places.dollar }),
  token({ name: 'Test gold', symbol: 'tGOLD', address: places.gold }),
  ...pools(places.harbour, 1),
  ...pools(places.meadow, 2),
  {
    address: places.authentication,
    file: '@cowprotocol/contracts/lib/contracts/GPv2AllowListAuthentication.json',
  },
  {
    address: places.settlement,
    file: '@cowprotocol/contracts/lib/contracts/GPv2Settlement.json',
    types: ['address', 'address'],
    // The vault would hold balances of another kind, which nobody has here.
    values: [places.authentication, ZeroAddress],
  },
]

const load = createRequire(import.meta.url)

/** What makes the deployer put the contract at its place. */
export const encodeDeployment = ({ file, types = [], values = [], salt = 0 }: Contract): string => {
  const code = readText(readFields(load(file)), 'bytecode')
  const encoder = AbiCoder.defaultAbiCoder()
  return concat([
    encoder.encode(['uint256'], [salt]),
    code.startsWith('0x') ? code : `0x${code}`,
    encoder.encode(types, values),
  ])
}
