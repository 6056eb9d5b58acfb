import { dateInput, withDate, withTime } from './date-input';

test('a browser’s field changes the day or the time, never both', () => {
  const value = new Date(2027, 0, 31, 19, 30);
  expect(dateInput(value)).toEqual({ date: '2027-01-31', time: '19:30' });
  expect(withDate(value, '2027-02-03')).toEqual(new Date(2027, 1, 3, 19, 30));
  expect(withTime(value, '08:05')).toEqual(new Date(2027, 0, 31, 8, 5));
  // What a browser's field holds after the user has typed only "27" as the year.
  expect(withDate(value, '0027-02-03')).toEqual(new Date(2027, 1, 3, 19, 30));
  expect([withDate(value, '0202-02-03'), withDate(value, ''), withTime(value, '')]).toEqual([
    null,
    null,
    null,
  ]);
});
