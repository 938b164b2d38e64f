import type { Photos } from '../ports/photos'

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
        file.arrayBuffer().then((buffer) => resolve(new Uint8Array(buffer)), reject)
      })
      input.click()
    }),
})
