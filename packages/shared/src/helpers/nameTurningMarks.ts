/** These draw letters and numbers in another order than they are signed in: "ecila" as "alice", "5 1000" as "1000 5". */
const turningMarks = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/g
const nameMark = (mark: string) => `\\u${mark.charCodeAt(0).toString(16).padStart(4, '0')}`

/** Shows what turns the reading direction in a text that will be signed. */
export const nameTurningMarks = (text: string): string => text.replace(turningMarks, nameMark)
