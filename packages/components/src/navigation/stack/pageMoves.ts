import type { PlainBoxSettings } from '../../style/settings'
import type { PagePresentation } from '../PageOptions'

type PageMove = {
  /** Where a page comes from, and goes to. */
  away: PlainBoxSettings
  /** What it does to the page beneath. */
  beneath?: PlainBoxSettings
}

const rising: PageMove = { away: { transform: 'translateY(100%)' } }
const appearing: PageMove = { away: { opacity: 0, transform: 'translateY(24px)' } }

/** Pages cross a phone's whole window; on a wide one that would be a long way. */
export const pageMoves: Record<'narrow' | 'wide', Record<PagePresentation, PageMove>> = {
  narrow: {
    card: { away: { transform: 'translateX(100%)' }, beneath: { transform: 'translateX(-25%)' } },
    cover: rising,
    panel: rising,
  },
  wide: {
    card: {
      away: { opacity: 0, transform: 'translateX(32px)' },
      beneath: { transform: 'translateX(-32px)' },
    },
    cover: appearing,
    panel: appearing,
  },
}
