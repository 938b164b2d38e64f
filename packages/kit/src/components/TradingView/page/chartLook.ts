import type { DeepPartial, Styles } from 'klinecharts'
// Not from the kit's barrel, which would bring the whole kit into the page.
import { themeColors, type ThemeName } from '@components/style/colorTokens'

const family = 'system-ui, sans-serif'

export const createStyles = (theme: ThemeName): DeepPartial<Styles> => {
  const colors = themeColors[theme]
  const [up, down, quiet] = [colors.success10, colors.critical10, colors.textSubdued]
  const both = { upColor: up, downColor: down, noChangeColor: quiet }
  const text = { color: quiet, size: 11, family }
  const axis = { axisLine: { show: false }, tickLine: { show: false }, tickText: text }
  const cross = {
    line: { color: quiet },
    text: { color: colors.textInverse, backgroundColor: colors.bgInverse },
  }
  return {
    grid: { horizontal: { color: colors.borderSubdued }, vertical: { show: false } },
    candle: {
      bar: {
        ...both,
        upBorderColor: up,
        downBorderColor: down,
        noChangeBorderColor: quiet,
        upWickColor: up,
        downWickColor: down,
        noChangeWickColor: quiet,
      },
      priceMark: {
        high: { color: quiet, textFamily: family },
        low: { color: quiet, textFamily: family },
        last: { ...both, text: { color: colors.bgApp, family } },
      },
      tooltip: {
        title: { show: false },
        legend: {
          ...text,
          marginRight: 0,
          template: [
            { title: 'O ', value: '{open}' },
            { title: 'H ', value: '{high}' },
            { title: 'L ', value: '{low}' },
            { title: 'C ', value: '{close}' },
            { title: 'V ', value: '{volume}' },
          ],
        },
      },
    },
    indicator: {
      bars: [{ upColor: `${up}80`, downColor: `${down}80`, noChangeColor: `${quiet}80` }],
      tooltip: { title: { ...text, showParams: false }, legend: text },
    },
    xAxis: axis,
    yAxis: axis,
    crosshair: { horizontal: cross, vertical: cross },
    separator: { color: colors.borderSubdued },
  }
}

/** The page may load nothing, so its rules come with its script. */
export const createStyleSheet = (theme: ThemeName): CSSStyleSheet => {
  const colors = themeColors[theme]
  const sheet = new CSSStyleSheet()
  sheet.replaceSync(`
    :root { color-scheme: ${theme} }
    html, body { height: 100%; margin: 0; overflow: hidden; background: ${colors.bgApp} }
    body { display: flex; flex-direction: column; font: 500 12px ${family} }
    nav { display: flex; flex: none; justify-content: space-between; overflow-x: auto; scrollbar-width: none }
    nav > div { display: flex }
    button {
      min-width: 36px; height: 44px; padding: 0 8px; border: 0; background: none; font: inherit;
      color: ${colors.textSubdued}; cursor: pointer; -webkit-tap-highlight-color: transparent;
    }
    button[aria-checked=true] { color: ${colors.textInteractive}; font-weight: 700 }
    button:focus-visible { outline: 2px solid ${colors.focusRing}; outline-offset: -4px; border-radius: 8px }
    main { flex: 1; min-height: 0 }
    main > * { touch-action: pan-y !important; overscroll-behavior: auto !important }
  `)
  return sheet
}
