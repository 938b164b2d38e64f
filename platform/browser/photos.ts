/*
 * Lets the user pick a picture in the browser's file dialog and gives back its bytes, with
 * drawings turned into pixels first. Closing the dialog without a choice gives undefined rather
 * than an error.
 */
import type { Photos } from '../ports/photos'
import { drawInTurn } from './pictures/drawInTurn'

/** Larger than any place for it. */
const drawingPlace = { width: 2048, height: 2048, density: 1, isDark: false }

/** Whoever gets it needs its pixels. */
const readPhoto = async (file: File): Promise<Uint8Array<ArrayBuffer>> => {
  const isDrawing = file.type.includes('svg')
  // If the drawing fails, nothing is drawn and the file's own bytes are returned below.
  const drawn = isDrawing
    ? await drawInTurn({ text: await file.text(), place: drawingPlace }).catch(() => undefined)
    : undefined
  return new Uint8Array(await (drawn ? await fetch(drawn.src) : file).arrayBuffer())
}

export const createPhotos = (): Photos => ({
  pick: () =>
    new Promise((resolve, reject) => {
      const input = document.createElement('input')
      input.type = 'file'
      input.accept = 'image/*'
      input.addEventListener('cancel', () => resolve(undefined))
      input.addEventListener('change', () => {
        const file = input.files?.[0]
        if (!file) return resolve(undefined)
        readPhoto(file).then(resolve, reject)
      })
      input.click()
    }),
})
