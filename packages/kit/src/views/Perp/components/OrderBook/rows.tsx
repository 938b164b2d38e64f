/*
 * Draws the cells of one book row and the coloured bar behind them. The style sheet and the
 * colours are made once on import, so new figures do not build them again. Both row components
 * take the same props, which lets the caller swap one for the other by layout.
 */
import { StyleSheet, Text, View, type DimensionValue, type TextProps } from 'react-native'
import { readColorToken, readFontFamily } from '@components/index'
import { groupDigits } from '@shared/numbers/groupDigits'
import type { BookRowItem } from './buildBookRows'

// Drawn with each message of the book, so these are plain native views.

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flex: 1, gap: 8 },
  pair: { flexDirection: 'row', alignItems: 'center', flex: 1, gap: 4, justifyContent: 'space-between' },
  cell: { flex: 1 },
  end: { textAlign: 'right' },
  text: {
    fontFamily: readFontFamily('$monoRegular'),
    fontSize: 12,
    lineHeight: 16,
    fontVariant: ['tabular-nums'],
  },
  bold: { fontWeight: 'bold' },
  block: { position: 'absolute', top: 1 },
})

// Variables of the style sheet: another theme draws nothing anew.
const textColors = {
  textSubdued: readColorToken('$textSubdued'),
  text: readColorToken('$text'),
  red: readColorToken('$red11'),
  green: readColorToken('$green11'),
}
/**
 * Returns the same object on every call, so it subscribes to nothing and causes no redraw.
 */
export const useTextColor = () => textColors

/** Keeps its size where the phone's own font is larger: the columns are narrow. */
export const PerpBookText = (props: TextProps) => <Text {...props} allowFontScaling={false} />

/**
 * The item's price comes ungrouped and is grouped on drawing, because the same text is what a
 * press hands on. The sizes come ready to show.
 */
type RowProps = { item: BookRowItem; priceColor?: string; sizeColor?: string; isHovered?: boolean }

/**
 * Three columns of equal width: price, size and running total.
 */
export function OrderBookVerticalRow({ item, priceColor, sizeColor, isHovered = false }: RowProps) {
  // React Native skips false in a style list, so a row that is not hovered just lacks the bold.
  const bold = isHovered && styles.bold
  return (
    <View style={styles.row}>
      <PerpBookText numberOfLines={1} style={[styles.text, styles.cell, bold, { color: priceColor }]}>
        {groupDigits(item.price)}
      </PerpBookText>
      {[item.displaySize, item.displayCumSize].map((text, at) => (
        <PerpBookText
          key={at}
          numberOfLines={1}
          style={[styles.text, styles.cell, styles.end, bold, { color: sizeColor }]}
        >
          {text}
        </PerpBookText>
      ))}
    </View>
  )
}

/**
 * Pushes price and size to the two ends and leaves the running total out.
 */
export function OrderBookPairRow({ item, priceColor, sizeColor, isHovered = false }: RowProps) {
  const bold = isHovered && styles.bold
  return (
    <View style={[styles.pair, { marginTop: 1 }]}>
      <PerpBookText numberOfLines={1} style={[styles.text, bold, { color: priceColor }]}>
        {groupDigits(item.price)}
      </PerpBookText>
      <PerpBookText numberOfLines={1} style={[styles.text, styles.end, bold, { color: sizeColor }]}>
        {item.displaySize}
      </PerpBookText>
    </View>
  )
}

type ColorBlockProps = {
  color?: string
  /**
   * A percentage is a share of the parent, so a depth of 40 covers 40% of the row.
   */
  width: DimensionValue
  /**
   * The edge that is given is the one the bar starts from; the book passes `right` as 0, so its
   * bars grow leftwards.
   */
  left?: number
  right?: number
  /**
   * The default of 20, together with the style's top of 1, leaves one point free above and below
   * in a row of 22.
   */
  height?: number
}

/** The depth behind a row. */
export const ColorBlock = ({ color, width, left, right, height = 20 }: ColorBlockProps) => (
  <View style={[styles.block, { backgroundColor: color, width, left, right, height }]} />
)
