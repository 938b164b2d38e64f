import {
  isTextSizeToken,
  readFontFamily,
  textSizeValues,
  type FontFamilyToken,
  type TextSizeToken,
  type TextStyleValues,
} from '../style/textTokens'

export const getFontSize = (token: TextSizeToken): number => textSizeValues(token).fontSize

/** The measures behind a text size, for what takes no token; anything else comes back as it is. */
export function getFontToken<Size>(
  size: Size | TextSizeToken,
  { font = '$body' }: { font?: FontFamilyToken } = {},
): Size | (TextStyleValues & { fontFamily?: string }) {
  return isTextSizeToken(size) ? { ...textSizeValues(size), fontFamily: readFontFamily(font) } : size
}
