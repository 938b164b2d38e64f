import { ownDrawing } from '@platform/common/ownDrawing'
import { walletAvatars } from '@shared/constants/walletAvatars'
import { walletDrawings, type WalletDrawing } from './walletDrawings'

function toPicture({ ground, shapes }: WalletDrawing): string {
  const drawn = shapes.map(([fill, path, both]) => {
    const shape = `<path fill="${fill}" d="${path}"/>`
    return both ? `${shape}<g transform="matrix(-1 0 0 1 64 0)">${shape}</g>` : shape
  })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path fill="${ground}" d="M0 0h64v64H0z"/>${drawn.join('')}</svg>`
  return ownDrawing(svg)
}

const pictures = new Map<string, string>(walletAvatars.map((name) => [name, toPicture(walletDrawings[name])]))

/** Nothing for a name that no picture has. */
export const getWalletPicture = (name?: string): string | undefined => pictures.get(name ?? '')
