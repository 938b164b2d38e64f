import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { SwapToken } from '@shared/types/swapToken'

/** One point of what was reviewed and the same of what was built, each as the user reads it. */
export type Point = {
  what: ETranslations
  reviewed: string
  built: string
  isSame?: boolean
}

/** What isn't as reviewed may be signed only after the user has read the warnings. */
export type BuiltSwapCheck = {
  isAsReviewed: boolean
  warnings: string[]
  /** The transaction only pays this address. Whatever comes back for it is the provider's word alone. */
  payee?: string
  /** A node has tried it out: what can't be read needs no warning of its own. */
  isTried?: boolean
}

export function comparePoints(points: Point[]): BuiltSwapCheck {
  const { intl } = appLocale
  const warnings = points
    .filter(({ reviewed, built, isSame = reviewed === built }) => !isSame)
    .map(({ what, reviewed, built }) =>
      intl.formatMessage(
        { id: ETranslations.swap_built_differs },
        { what: intl.formatMessage({ id: what }), reviewed, built },
      ),
    )
  return { isAsReviewed: warnings.length === 0, warnings }
}

/** One side of a swap: the token must be the same, and the amount as well or, of what is received, more. */
export function compareSide({
  what,
  token: { contractAddress, symbol, decimals },
  units,
  builtToken,
  builtUnits,
  coinSymbol,
}: {
  what: ETranslations.global_pay | ETranslations.transaction_receive
  token: SwapToken
  units: bigint
  /** Empty for the native coin. */
  builtToken: string
  builtUnits: bigint
  /** Of the native coin. */
  coinSymbol: string
}): Point {
  const isSameToken = builtToken.toLowerCase() === contractAddress.toLowerCase()
  const isEnough = what === ETranslations.global_pay ? builtUnits === units : builtUnits >= units
  const describe = (amount: bigint) =>
    writeTokenAmount({ amount: writeAmount({ units: amount, decimals }), symbol })
  return {
    what,
    reviewed: describe(units),
    // Of another token, the amount would need other decimals.
    built: isSameToken ? describe(builtUnits) : builtToken || coinSymbol,
    isSame: isSameToken && isEnough,
  }
}

/** What can't be read may do anything. */
export const refuseUnread = (provider: string, id = ETranslations.swap_built_unreadable): BuiltSwapCheck => ({
  isAsReviewed: false,
  warnings: [appLocale.intl.formatMessage({ id }, { provider })],
})
