import { FormatHyperlinkText, type SizableTextProps } from '@components/index'
import type { EarnTextRecord } from '@shared/types/earnText'
import { readEarnTextLook } from './readEarnLook'

type EarnTextProps = Omit<SizableTextProps, 'children'> & { text: EarnTextRecord | undefined }

/** A text as the server words it. The colour and size that it carries win over the page's. */
export const EarnText = ({ text, ...props }: EarnTextProps) =>
  text ? (
    <FormatHyperlinkText {...props} {...readEarnTextLook(text)}>
      {text.text}
    </FormatHyperlinkText>
  ) : null
