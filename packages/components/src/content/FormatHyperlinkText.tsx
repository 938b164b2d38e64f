import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Anchor } from '../text/Anchor'
import { readLinks } from './readLinks'

type FormatHyperlinkTextProps = Omit<SizableTextProps, 'children'> & { children: string }

/** A text from a server whose links work. Other markup is shown as it is written. */
export const FormatHyperlinkText = ({ children, ...props }: FormatHyperlinkTextProps) => (
  <SizableText {...props}>
    {readLinks(children).map(({ text, url }, at) =>
      url ? (
        <Anchor key={at} {...props} color="$textInfo" href={url}>
          {text}
        </Anchor>
      ) : (
        text
      ),
    )}
  </SizableText>
)
