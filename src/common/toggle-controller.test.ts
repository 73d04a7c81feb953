/*
 * Follows a group through opening and closing, and checks that icon, class and content change
 * together with the one expanded state. The control's color is separate: it changes only on
 * request.
 */
import { ToggleController } from './toggle-controller';

const closed = { icon: 'add-circle-outline', class: 'expanded-header', displayData: [] };
const open = { icon: 'remove-circle-outline', class: 'expanded-header-active' };

describe('a group that opens and closes', () => {
  it('shows its content itself while it is open', () => {
    const rows = [{ name: 'Doors' }];
    const group = new ToggleController(rows);
    expect(group).toMatchObject({ expanded: false, ...closed });
    group.toggle();
    expect(group).toMatchObject({ expanded: true, ...open });
    // `toBe` demands the same array, not a copy, so rows keep their identity while the group is
    // open.
    expect(group.displayData).toBe(rows);
    group.toggle();
    expect(group).toMatchObject({ expanded: false, ...closed });
  });

  it('may begin open, and have no content', () => {
    expect(new ToggleController('rows', true)).toMatchObject({ ...open, displayData: 'rows' });
    // An open group without content gives undefined, while a closed one gives an empty array.
    expect(new ToggleController(undefined, true).displayData).toBeUndefined();
  });

  it.each([
    ['primary', 'white'],
    ['#8c8c8c', 'primary'],
    ['#3d3d3d', 'primary'],
  ])('of the color %s gets a control in %s', (color, control) => {
    const group = new ToggleController();
    group.color = color;
    // Setting the header's color leaves the control white until `updateCtrlColor` runs.
    expect(group.ctrlColor).toBe('white');
    group.updateCtrlColor();
    expect(group.ctrlColor).toBe(control);
  });
});
