import { SizableText, type SizableTextProps } from '../primitives/SizableText'

/** Positions of a search's hits in the text, ends included. */
export type TextMatch = { indices: readonly (readonly [start: number, end: number])[] }

type MatchSizeableTextProps = Omit<SizableTextProps, 'children'> & {
  children: string
  match?: TextMatch
  matchTextStyle?: SizableTextProps
}

const findLongest = ({ indices }: TextMatch) =>
  indices.toSorted(([a, aEnd], [b, bEnd]) => bEnd - b - (aEnd - a) || a - b).at(0)

/** Marks the longest stretch of the text that a search has found. */
export function MatchSizeableText({
  children: text,
  match,
  matchTextStyle,
  ...props
}: MatchSizeableTextProps) {
  const longest = match && findLongest(match)
  if (!longest) return <SizableText {...props}>{text}</SizableText>
  const [start, end] = longest
  return (
    <SizableText {...props}>
      {text.slice(0, start)}
      <SizableText {...props} color="$textInfo" {...matchTextStyle}>
        {text.slice(start, end + 1)}
      </SizableText>
      {text.slice(end + 1)}
    </SizableText>
  )
}
