import { NumberSizeableTextWrapper } from '../../NumberSizeableTextWrapper/NumberSizeableTextWrapper'

type TxActionCommonChangeProps = { change?: string; tableLayout?: boolean; hideValue?: boolean }

export const TxActionCommonChange = ({ change = '', tableLayout, hideValue }: TxActionCommonChangeProps) => (
  <NumberSizeableTextWrapper
    size={tableLayout ? '$bodyMdMedium' : '$bodyLgMedium'}
    color={change.includes('+') ? '$textSuccess' : '$text'}
    numberOfLines={2}
    textAlign="right"
    hideValue={hideValue}
  >
    {change}
  </NumberSizeableTextWrapper>
)
