import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { expect, test } from '@playwright/test';
import { parse } from 'acorn';

/**
 * What Safari 15.4, Firefox 104 or Chrome 97 lacks. A set's "union" and the like are left out: other
 * things have such functions too, and a script does not tell which it calls.
 */
const missing = `
  structuredClone requestIdleCallback Response.json Promise.try Promise.withResolvers
  URL.canParse URL.parse AbortSignal.any AbortSignal.timeout AbortSignal.prototype.throwIfAborted
  Array.fromAsync Array.prototype.toReversed Array.prototype.toSorted Array.prototype.toSpliced
  Array.prototype.with Iterator.from Map.groupBy Map.prototype.getOrInsert Object.groupBy
  Set.prototype.difference Set.prototype.isSubsetOf Set.prototype.isSupersetOf
  String.prototype.isWellFormed String.prototype.toWellFormed RegExp.escape
  Error.captureStackTrace Error.isError Intl.DurationFormat Intl.Segmenter Intl.supportedValuesOf
  CanvasRenderingContext2D.prototype.roundRect Element.prototype.checkVisibility
  Headers.prototype.getSetCookie
`
  .trim()
  .split(/\s+/);

/** Look-behind, blocks in classes, and the methods of what "values()" and its like give. */
const tooNew = [/\(\?<[=!]/, /\bstatic\s*\{/, /\.(?:values|keys|entries)\(\)\.(?!next\b)\w+/];

/** A module may call what is missing if it also looks whether it is there. */
function* faultsOf(module: string) {
  for (const pattern of tooNew) yield* pattern.exec(module) ?? [];
  for (const path of missing) {
    const name = path.replace(/^.*\.prototype/, '').replaceAll('.', '\\.');
    const uses = module.match(new RegExp(`${name}\\b\\(?`, 'g')) ?? [];
    if (uses.length > 0 && uses.every((use) => use.endsWith('('))) yield path;
  }
}

test('the scripts ask nothing of a browser that older ones lack', () => {
  const folder = 'dist/web/_expo/static/js/web';
  const scripts = readdirSync(folder)
    .filter((name) => name.endsWith('.js'))
    .map((name) => readFileSync(join(folder, name), 'utf8'));
  expect(scripts).not.toEqual([]);
  for (const script of scripts) parse(script, { ecmaVersion: 2022 });
  const modules = scripts.flatMap((script) => script.split(/^__d\(/m));
  expect(modules.flatMap((module) => [...faultsOf(module)])).toEqual([]);
});
