import type { SizableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import type { EarnTextRecord } from '@shared/types/earnText'
import { readEarnTextLook } from './readEarnLook'

type EarnValueTextProps = Omit<SizableTextProps, 'children'> & { text: EarnTextRecord | undefined }

/** What the user has, as the server words it. It is hidden where the user hides values. A number stays whole. */
export const EarnValueText = ({ text, ...props }: EarnValueTextProps) =>
  text ? (
    <NumberSizeableTextWrapper hideValue overflowWrap="break-word" {...props} {...readEarnTextLook(text)}>
      {text.text}
    </NumberSizeableTextWrapper>
  ) : null
