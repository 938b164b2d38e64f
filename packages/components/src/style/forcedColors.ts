import { themeColors } from './colorTokens'

/** What is drawn, what it lies on, what stands out there, and what is faint. */
type FewColors = { ink: string; paper: string; mark: string; onMark: string; faint: string }

const onPage: FewColors = {
  ink: 'CanvasText',
  paper: 'Canvas',
  mark: 'Highlight',
  onMark: 'HighlightText',
  faint: 'GrayText',
}
const onChosen: FewColors = {
  ink: 'HighlightText',
  paper: 'Highlight',
  mark: 'HighlightText',
  onMark: 'Highlight',
  faint: 'HighlightText',
}

function findColor(name: string, { ink, paper, mark, onMark, faint }: FewColors): string {
  if (name === 'textOnColor') return onMark
  if (name === 'textInverse') return paper
  if (name === 'bgInverse') return ink
  if (/^(bgPrimary|bgCriticalStrong|iconSuccess|success10)/.test(name)) return mark
  if (/^(bg|neutral[34]$|(green|red)[678]$)/.test(name)) return paper
  return /Disabled$|^neutral5$/.test(name) ? faint : ink
}

const variables = (colors: FewColors) =>
  Object.keys(themeColors.light)
    .filter((name) => name !== 'overlay' && name !== 'transparent')
    .map((name) => `--${name}:${findColor(name, colors)};`)
    .join('')

/** A tick shows its state by itself, and so does a switch that holds no more than its thumb. */
const chosen = [
  '[aria-checked="true"]:not([role="switch"],[role="checkbox"])',
  '[aria-checked="true"][role="switch"]:has(:not(:empty))',
  '[aria-selected="true"]',
  '[aria-pressed="true"]',
  '[aria-current]:not([aria-current="false"])',
].join()

/** What fills buttons, and marks things in them. */
const fill = (color: string) => `--bgPrimary:${color};--bgPrimaryActive:${color};--bgCriticalStrong:${color};`

/**
 * For users whose system draws all pages in a few colours of their own. The browser keeps only these, so that a state
 * told by any other would be gone.
 */
export const forcedColorRules = [
  `:root{${variables(onPage)}}`,
  // Codes for cameras and pictures to share have a theme of their own.
  ':root [data-theme]{forced-color-adjust:none;}',
  // Behind each text on a surface of another colour, the browser would draw the page's.
  `[role="button"]{${fill('ButtonFace')}--textOnColor:ButtonText;}`,
  `[role="button"]:not(${chosen})>*{${fill('Highlight')}}`,
  ':where([role="button"]){outline:1px solid ButtonText;outline-offset:-1px;}',
  '[role="progressbar"][aria-valuenow]{--neutral5:Canvas;outline:1px solid CanvasText;}',
  `:is(${chosen}){${variables(onChosen)}forced-color-adjust:none;color:HighlightText;background-color:Highlight !important;}`,
  // A ring around it may be cut off.
  `:is(${chosen}):focus-visible{outline:2px solid HighlightText !important;outline-offset:-4px !important;}`,
].map((rule) => `@media (forced-colors: active){${rule}}`)
