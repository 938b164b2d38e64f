/*
 * Chooses between two chart components by version, where a missing version means v1.
 */
import { TradingViewV1, type TradingViewV1Props } from './TradingViewV1'
import { TradingViewV2, type TradingViewV2Props } from './TradingViewV2'

type Shared = Partial<Pick<TradingViewV2Props, 'symbol' | 'decimal' | 'onPanesCountChange'>>

type TradingViewProps = Shared &
  (({ version?: 'v1' } & TradingViewV1Props) | ({ version: 'v2' } & Omit<TradingViewV2Props, keyof Shared>))

/** The market's chart: of an exchange elsewhere, or with version 2 of a token's own trades. */
export function TradingView({ symbol = '', decimal = 2, onPanesCountChange, ...props }: TradingViewProps) {
  if (props.version !== 'v2') {
    // TradingViewV1 spreads what it doesn't know onto its Stack, so version goes here, as symbol,
    // decimal and onPanesCountChange did in the signature.
    const { version: _version, ...pair } = props
    return <TradingViewV1 {...pair} />
  }
  const { version: _version, ...token } = props
  return (
    <TradingViewV2 {...token} symbol={symbol} decimal={decimal} onPanesCountChange={onPanesCountChange} />
  )
}
