import { ownDrawing } from '@platform/common/ownDrawing'

/** A landscape in one colour, so that the stories need no network. */
export const samplePicture = (color: string): string =>
  ownDrawing(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 200" preserveAspectRatio="xMidYMid slice">
      <rect width="300" height="200" fill="${color}"/>
      <circle cx="220" cy="60" r="24" fill="#fff" fill-opacity=".5"/>
      <path d="M0 160 90 70l70 70 40-30 100 70v20H0z" fill="#fff" fill-opacity=".25"/>
    </svg>`,
  )
