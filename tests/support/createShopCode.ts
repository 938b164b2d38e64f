type Goods = { token: string; units: bigint }

const hex = (value: bigint | number, bytes = 32) => value.toString(16).padStart(bytes * 2, '0')
const write = (units: bigint) => `7f${hex(units)}`
/** Reads memory far beyond its end if the call before has failed. Without it, less gas would seem to do. */
const orFail = '600190035150'
const caller = '33'
const self = '30'

const callToken = ({ token, selector, args }: { token: string; selector: string; args: string[] }): string =>
  [
    `63${selector}60e01b600052`,
    ...args.map((arg, index) => `${arg}60${hex(4 + 32 * index, 1)}52`),
    `6000600060${hex(4 + 32 * args.length, 1)}6000600073${token.slice(2)}5af1${orFail}`,
  ].join('')

/** A contract that trades with whoever calls it, whatever they say, as code for `anvil_setCode`. */
export const createShopCode = ({
  takes,
  gives,
  coins = 0n,
}: {
  /** What the caller has allowed it to take. */
  takes?: Goods
  gives?: Goods
  coins?: bigint
}): string =>
  [
    '0x',
    takes && callToken({ ...takes, selector: '23b872dd', args: [caller, self, write(takes.units)] }),
    gives && callToken({ ...gives, selector: 'a9059cbb', args: [caller, write(gives.units)] }),
    `6000600060006000${write(coins)}${caller}5af1${orFail}`,
  ].join('')
