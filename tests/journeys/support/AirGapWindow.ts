/*
 * Plays a device that exchanges messages with the wallet through QR codes alone. `show` splits a
 * message into parts and draws them in turn on a canvas in a tab of its own, and `look` reads the
 * wallet's codes until they make up a whole message.
 */
import type { Page } from 'playwright-core'
import { generateMatrix } from '@components/qrCode/generateMatrix'
import { createUrDecoder } from '@shared/ur/createUrDecoder'
import { createUrEncoder } from '@shared/ur/createUrEncoder'
import type { Ur } from '@shared/ur/Ur'
import { readCode } from './readCode'

export const airGapWindowTitle = 'A device that shows codes'

/** The screen of an air-gap device, in a page beside the wallet's. */
export async function openAirGapWindow(wallet: Page) {
  const page = await wallet.context().newPage()
  await page.setViewportSize({ width: 480, height: 480 })
  await page.setContent(`<title>${airGapWindowTitle}</title><canvas width="440" height="440"></canvas>`)
  await wallet.bringToFront()

  /** Over and over, ten codes a second. */
  const show = async (ur: Ur): Promise<void> => {
    const encoder = createUrEncoder({ ur, maxFragmentLength: 100, firstSeqNum: 0 })
    // Sixty parts are made ahead; at one every 100 ms the film starts over after six seconds.
    const codes = Array.from({ length: 60 }, () => generateMatrix(encoder.nextPart(), 'L'))
    await page.evaluate((matrices) => {
      const drawing = document.querySelector('canvas')?.getContext('2d')
      let at = 0
      const draw = () => {
        const matrix = matrices[at % matrices.length] ?? []
        // Whole pixels keep the edges sharp: 45 modules get 8 pixels each, 360 in all, drawn from
        // 20 on.
        const size = Math.floor(400 / matrix.length)
        drawing?.clearRect(0, 0, 440, 440)
        matrix.forEach((row, y) =>
          row.forEach((dark, x) => dark && drawing?.fillRect(20 + x * size, 20 + y * size, size, size)),
        )
        at += 1
      }
      // The timer is kept on the page's global object, so that a later `show` stops the film
      // before it. Otherwise both would draw on the same canvas.
      const { timer } = globalThis as { timer?: number }
      clearInterval(timer)
      Object.assign(globalThis, { timer: setInterval(draw, 100) })
      draw()
    }, codes)
  }

  /** What the wallet shows it. */
  const look = async (): Promise<Ur> => {
    const decoder = createUrDecoder()
    const code = wallet.getByRole('img', { name: 'QR code' })
    // The decoder keeps the parts of earlier rounds, so a message spread over several codes comes
    // together bit by bit. The loop has no time limit of its own and ends only with a complete
    // message.
    for (;;) {
      const { ur } = decoder.receive((await readCode({ page: wallet, code })) ?? '')
      if (ur) return ur
    }
  }
  return { show, look }
}
