/*
 * Lists the contracts the exchange consists of, each with its fixed address, its compiled file and
 * its constructor's arguments. The addresses come from places, and contracts refer to each other
 * through them: both routers get the wrapped coin's, and the settlement gets that of its
 * authentication.
 */
import { ZeroAddress, parseUnits } from 'ethers'
import type { Contract } from '../encodeDeployment'
import { keeper, places } from './places'

/**
 * The whole supply goes to the keeper. parseUnits assumes 18 decimals, so it comes to 10^30 of the
 * smallest units.
 */
const token = ({ name, symbol, address }: { name: string; symbol: string; address: string }): Contract => ({
  address,
  file: '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json',
  types: ['string', 'string', 'uint256', 'address'],
  values: [name, symbol, parseUnits('1000000000000'), keeper],
})

/**
 * Both factories have the same file and argument, so the salt is what tells their deployments
 * apart. Each router is tied to its own factory.
 */
const pools = ({ factory, router }: { factory: string; router: string }, salt: number): Contract[] => [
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

/**
 * Values match types by position, and entries without them have constructors that take no
 * arguments.
 */
export const deployments: Contract[] = [
  { address: places.wrappedCoin, file: '@uniswap/v2-periphery/build/WETH9.json' },
  token({ name: 'Test dollar', symbol: 'tUSD', address: places.dollar }),
  token({ name: 'Test gold', symbol: 'tGOLD', address: places.gold }),
  {
    // Its owners may sign instead of paying for an approval.
    address: places.euro,
    file: '@aave/periphery-v3/artifacts/contracts/mocks/testnet-helpers/TestnetERC20.sol/TestnetERC20.json',
    types: ['string', 'string', 'uint8', 'address'],
    values: ['Test euro', 'tEUR', 6, keeper],
  },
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
