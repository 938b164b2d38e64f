import { Children, type ReactNode } from 'react'

/** Letters. Layout takes a time that grows with the square of a text, and some alphabets are a hundred times slower. */
const longestPiece = 1000

const isLong = (child: unknown): child is string => typeof child === 'string' && child.length > longestPiece

/** Between lines if there is one, else between words, else within the word, but not within a letter. */
function findCut(piece: string): number {
  const gap = piece.lastIndexOf('\n') + 1 || piece.lastIndexOf(' ') + 1
  return gap || piece.length - (/[\ud800-\udbff]$/.test(piece) ? 1 : 0)
}

function cutPieces(text: string): string[] {
  const pieces: string[] = []
  let start = 0
  while (text.length - start > longestPiece) {
    const end = start + findCut(text.slice(start, start + longestPiece))
    pieces.push(text.slice(start, end))
    start = end
  }
  return [...pieces, text.slice(start)]
}

/**
 * Each piece is laid out by itself, once it is near the window: a million letters take seconds. Until then it has the height
 * of some lines. Nothing comes between the pieces when the text is copied.
 */
const pieceStyle = {
  display: 'inline-block',
  width: '100%',
  verticalAlign: 'top',
  contentVisibility: 'auto',
  containIntrinsicBlockSize: 'auto 20lh',
} as const

/**
 * Sites, senders and servers may write what they like: drawn at once, a word of 100,000 letters or a row of accents would
 * freeze the page. Of a text with a greatest number of lines, nobody sees more than its beginning.
 */
export function drawLongText(children: ReactNode, numberOfLines = 0): ReactNode {
  if (!(Array.isArray(children) ? children.some(isLong) : isLong(children))) return children
  return Children.map(children, (child) => {
    if (!isLong(child)) return child
    if (numberOfLines) return child.slice(0, numberOfLines * longestPiece)
    return cutPieces(child).map((piece, at) => (
      <span key={at} style={pieceStyle}>
        {piece}
      </span>
    ))
  })
}
