/*
 * Draws an element of the page into an image and returns its bytes. Before that, the page's font
 * rules are collected and each font is written into its rule as a data URL.
 */
import { NotAvailable } from '../ports/NotAvailable'
import type { ViewCapture } from '../ports/viewCapture'

const readAsDataUrl = async (url: string) => {
  const blob = await (await fetch(url)).blob()
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.addEventListener('error', () => reject(reader.error))
    reader.readAsDataURL(blob)
  })
}

/** A picture is drawn apart from the page and loads nothing: the page's fonts go into it. */
const packFonts = async (): Promise<string> => {
  const faces = [...document.styleSheets].flatMap(({ cssRules, href }) =>
    [...cssRules].filter((rule) => rule instanceof CSSFontFaceRule).map(({ cssText }) => ({ cssText, href })),
  )
  const packed = await Promise.all(
    faces.map(async ({ cssText, href }) => {
      // Takes the first quoted address of the rule. A rule without one adds nothing to the result.
      const [, address] = /url\("([^"]+)"\)/.exec(cssText) ?? []
      if (!address) return ''
      // A relative address counts from its style sheet: "../fonts/a.woff2" in "/css/main.css"
      // means "/fonts/a.woff2". Style sheets within the page have no href, so the page's address
      // serves.
      return cssText.replace(address, await readAsDataUrl(new URL(address, href ?? location.href).href))
    }),
  )
  return packed.join('\n')
}

export const createViewCapture = (): ViewCapture => ({
  capture: async ({ view }) => {
    const { toBlob } = await import('html-to-image')
    const { offsetWidth: width, offsetHeight: height } = view
    // With a ratio of 1, a view of 300 by 200 gives 300 by 200 pixels on screens of any density.
    const blob = await toBlob(view, { width, height, pixelRatio: 1, fontEmbedCSS: await packFonts() })
    if (!blob) throw new NotAvailable({ facility: 'view capture' })
    return new Uint8Array(await blob.arrayBuffer())
  },
})
