/*
 * Builds the wallpapers as SVG documents in hex. Each has a background of two colours that blend
 * from top to bottom, with its own shapes laid over it. The documents are put together once, when
 * the module loads, and are then looked up by name.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/**
 * The colours and shapes go into the markup as they are, without escaping, so they must be valid
 * SVG. Shapes come after the background because later elements cover earlier ones.
 */
const draw = (from: string, to: string, shapes: string): string =>
  bytesHelpers.textToHex(
    '<svg xmlns="http://www.w3.org/2000/svg" width="480" height="800">' +
      `<linearGradient id="a" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>` +
      `<path fill="url(#a)" d="M0 0h480v800H0z"/>${shapes}</svg>`,
  )

/**
 * These carry no colours; the group around them sets the stroke and turns the fill off, or the
 * largest circle would hide the others.
 */
const rings = [60, 120, 180, 240, 300].map((radius) => `<circle cx="240" cy="400" r="${radius}"/>`).join('')
/**
 * Each ellipse is centred on the point that it turns about and reaches out to both sides, so four
 * of them make eight petals.
 */
const petals = [0, 45, 90, 135]
  .map((turn) => `<ellipse cx="240" cy="400" rx="50" ry="190" transform="rotate(${turn} 240 400)"/>`)
  .join('')

/** The pictures of devices with a touchscreen, in hex. */
export const wallpapers: Readonly<Record<string, string>> = {
  'wallpaper-1': draw(
    '#0b3d3a',
    '#2f8f77',
    '<circle cx="350" cy="220" r="60" fill="#f4e3b2"/><path fill="#0a2e2c" d="M0 640q120-120 240-20t240-40v220H0z"/>',
  ),
  'wallpaper-2': draw(
    '#10254a',
    '#3f7cc4',
    '<path fill="#0c1d3a" opacity=".6" d="M0 520q120-60 240 0t240 0v280H0z"/><path fill="#0c1d3a" d="M0 620q120 60 240 0t240 0v180H0z"/>',
  ),
  'wallpaper-3': draw(
    '#17122b',
    '#4a3b7c',
    '<path fill="#e9e4ff" d="M290 180a90 90 0 1 0 60 160 100 100 0 0 1-60-160"/>',
  ),
  'wallpaper-4': draw(
    '#f0b27a',
    '#a04a3c',
    '<path fill="#6b2c2a" d="M0 600q200-160 480 40v160H0z"/><path fill="#4a1c20" d="M0 720q260-120 480-20v100H0z"/>',
  ),
  'wallpaper-5': draw('#1a1c20', '#3a3f48', `<g fill="none" stroke="#8fd0bd" stroke-width="6">${rings}</g>`),
  'wallpaper-6': draw('#123524', '#3e7a4c', `<g fill="#d8f0c0" opacity=".35">${petals}</g>`),
  'wallpaper-7': draw(
    '#8fb7d9',
    '#e8eef4',
    '<path fill="#4c6a86" d="m0 620 150-240 110 170 90-120 130 190v180H0z"/><path fill="#fff" d="m150 380 50 78-50-22-48 21z"/>',
  ),
}
