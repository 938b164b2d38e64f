/*
 * Weighs each amount that leaves an account against the ordered ones and returns the payment's
 * point. `describe` turns both lists into texts with two flags, `write` joins the texts, and the
 * flags and `count` decide `isSame`. That is false once a token takes more than its upper bound
 * and dust, or less than its lower one.
 */
import type { VaultBase } from '@chains/base/VaultBase'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { TokenUnits } from '../../send/preparation/tryOrder'
import type { Point } from './comparePoints'

/** What the user agreed to give, and between which amounts nobody has to ask again. */
export type OrderedUnits = TokenUnits & { symbol: string; decimals: number; least?: bigint; most?: bigint }

/** All that leaves an account, held against all that was reviewed. */
export async function comparePaid({
  vault,
  ordered,
  taken,
}: {
  vault: VaultBase
  ordered: OrderedUnits[]
  taken: TokenUnits[]
}): Promise<Point> {
  const describe = async ({ token, units, name }: TokenUnits) => {
    const agreed = ordered.find((one) => one.token === token)
    const find = () => (token ? vault.getToken(token) : vault.getNetwork())
    // An amount with a name of its own and no order needs no lookup: its name becomes the text.
    const known = agreed ?? (name ? undefined : await find())
    const symbol = known?.symbol || accountHelpers.shortenAddress({ address: token })
    // Who counts anew loses a few units, and some providers take a single one.
    const dust =
      (agreed || !token ? 10n ** BigInt(known?.decimals ?? 0) / 1_000_000n : 0n) +
      (vault.coinNames.includes(token) ? vault.mostTip : 0n)
    // With 9 decimals, dust is 1,000 units before tips: 2,000,001,000 against 2,000,000,000
    // passes, one more unit doesn't.
    return {
      text: known
        ? writeTokenAmount({ amount: writeAmount({ units, decimals: known.decimals }), symbol })
        : (name ?? token),
      isDust: units <= dust,
      isMore: units - (agreed?.most ?? agreed?.units ?? 0n) > dust,
    }
  }
  // With nothing taken, the first ordered token stands in at zero for the text. `count` still
  // looks at `taken`, so a lower bound above zero isn't met.
  const nothing = ordered.slice(0, 1).map(({ token }) => ({ token, units: 0n }))
  const [reviewed, built] = await Promise.all([
    Promise.all(ordered.map(describe)),
    Promise.all((taken.length > 0 ? taken : nothing).map(describe)),
  ])
  const write = (amounts: typeof built) =>
    (amounts.some(({ isDust }) => !isDust) ? amounts.filter(({ isDust }) => !isDust) : amounts.slice(0, 1))
      .map(({ text }) => text)
      .join(' + ')
  const count = (token: string) => taken.find((one) => one.token === token)?.units ?? 0n
  return {
    what: ETranslations.global_pay,
    reviewed: write(reviewed) || '0',
    built: write(built) || '0',
    isSame:
      !built.some(({ isMore }) => isMore) && ordered.every(({ token, least = 0n }) => count(token) >= least),
  }
}
