import { SizableText } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'

/** Stands behind an amount. */
export const FiatValue = ({ fiatValue }: { fiatValue?: string }) =>
  fiatValue ? (
    <SizableText size="$bodyMd" color="$textSubdued" whiteSpace="pre">
      {' ('}
      <Currency formatter="value" size="$bodyMd" color="$textSubdued">
        {fiatValue}
      </Currency>
      )
    </SizableText>
  ) : null
