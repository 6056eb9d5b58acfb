/** On a phone, fingers scroll the page. */
export function scrollFromAnywhere(): void {}
